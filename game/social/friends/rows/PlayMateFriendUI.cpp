#include "game/social/friends/rows/PlayMateFriendUI.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/social/chat/rows/ChatWording.h"
#include "game/social/friends/FriendsScreens.h"
#include "game/social/friends/panels/GamePlayMatesPopupController.h"

REGISTER(PlayMateFriendUI);

void PlayMateFriendUI::Describe(Description<PlayMateFriendUI>& type) {
  type.Base<FriendRow>()
      .Field("RankText", &PlayMateFriendUI::RankText)
      .Field("RankImg", &PlayMateFriendUI::RankImg)
      .Field("FBIcon", &PlayMateFriendUI::FBIcon)
      .Field("UserName", &PlayMateFriendUI::UserName)
      .Call("AboutUserClick", &PlayMateFriendUI::AboutUserClick)
      .Call("OnButtonClick_ChatWithUser", &PlayMateFriendUI::OnButtonClick_ChatWithUser);
}

void PlayMateFriendUI::UpdateData(const PlayMateFriendScrollData& data) {
  scrollData = data;
  SetData(data.lBUserDetail, data.index, data.isFbFriend);
}

void PlayMateFriendUI::SetData(const UserPtr& record, int index, bool isFbFriends) {
  ShowPlayer(record);
  UserName->SetPlain(ChatWording::Name(*record));
  SetRank(index);
  SetIsFBFriends(isFbFriends);
}

// Shows the friend's new record when it arrives, for example after a change of name or a won level.
void PlayMateFriendUI::OnUpdate() {
  const UserPtr now = userDetail ? AllUsers::GetUserDetail(userDetail->ID) : nullptr;
  if (!now || now == userDetail) return;
  scrollData.lBUserDetail = now;
  SetData(now, scrollData.index, scrollData.isFbFriend);
}

void PlayMateFriendUI::SetRank(int index) {
  Index = index;
  const std::vector<SpritePtr>& badges = Object().GetAbove<GamePlayMatesPopupController>()->rankSpriteList;
  const bool hasBadge = index < std::ssize(badges);
  RankImg->Object().SetActive(hasBadge);
  RankText->Object().SetActive(!hasBadge);
  if (hasBadge) RankImg->SetSprite(badges[index]);
  RankText->SetPlain(Concat(index + 1));
}

void PlayMateFriendUI::SetIsFBFriends(bool isFbFriends) { FBIcon->SetActive(isFbFriends); }

void PlayMateFriendUI::AboutUserClick() { FriendsScreens::ShowAboutUser(userDetail); }
