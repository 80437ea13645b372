#pragma once

#include "engine/draw/Sprite.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/friends/rows/FriendRow.h"

class Image;
struct FBFriendData;

// A friend from the social network, or the player among them.
class FriendsPlayerDetails final : public FriendRow {
 public:
  static void Describe(Description<FriendsPlayerDetails>& type);

  void SetData(const FBFriendData& entry, int position, SelectPopup selectPopup);
  void SetRank(int rank);
  void AboutUserClick();
  // Makes him a playmate first, where he is none.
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
