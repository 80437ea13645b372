#pragma once

#include "game/social/friends/rows/FriendRow.h"

class Image;

struct PlayMateFriendScrollData {
  UserPtr lBUserDetail;
  int index = 0;
  bool isFbFriend = false;
};

// A row for a friend in the list of playmates.
class PlayMateFriendUI final : public FriendRow {
 public:
  static void Describe(Description<PlayMateFriendUI>& type);

  void UpdateData(const PlayMateFriendScrollData& data);
  void OnUpdate() override;
  const PlayMateFriendScrollData& GetPlayMateFriendScrollData() const { return scrollData; }
  void SetData(const UserPtr& record, int index, bool isFbFriends);
  void SetRank(int index);
  void SetIsFBFriends(bool isFbFriends);
  void AboutUserClick();
  void OnButtonClick_ChatWithUser() { OpenChat(); }

  int Index = -1;

 private:
  Ref<Text> RankText;
  Ref<Image> RankImg;
  Ref<GameObject> FBIcon;
  Ref<Text> UserName;
  PlayMateFriendScrollData scrollData;
};
