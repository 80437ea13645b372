#pragma once

#include "engine/draw/Sprite.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/friends/rows/FriendRow.h"

class Image;
struct FBFriendData;

// A row for a friend from the social network, or for the player, who is ranked with these friends.
class FriendsPlayerDetails final : public FriendRow {
 public:
  static void Describe(Description<FriendsPlayerDetails>& type);

  void SetData(const FBFriendData& entry, int position, SelectPopup selectPopup);
  void SetRank(int rank);
  void AboutUserClick();
  // Opens the private chat. If the two aren't playmates yet, accepts the other player's request or sends one.
  void OnButtonClick_ChatWithUser();
  Routine WaitForGameFriendShipDataToCreate();

  int index = -1;

 private:
  bool IsOwnElseSay() const;

  Ref<GameObject> mainUIParent;
  Ref<Text> rankText;
  Ref<Image> highestRankBlock;
  std::vector<SpritePtr> rankSprites;
  Ref<Text> DisplayName;
  Ref<Text> GoldenName;
  SelectPopup currentPopup = SelectPopup::CommunityPopup;
  Running newGameFriendAddRoutine;
};
