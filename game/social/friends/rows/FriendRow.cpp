/*
 * Fills the parts that all friend rows share, and keeps them current while the row is enabled. A
 * derived row passes a record to ShowPlayer, which stores it and draws everything once. After
 * that, events refresh the message count and the VIP mark, and a repeating timer refreshes the
 * online mark. These methods read the stored record, so it has to be set first.
 */
#include "game/social/friends/rows/FriendRow.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/profile/ProfilePictureController.h"
#include "game/services/monetisation/vip/VIPOfferManager.h"
#include "game/shell/localisation/ThemeChanger.h"
#include "game/social/chat/rows/ChatWording.h"
#include "game/social/friends/FriendsScreens.h"
#include "game/social/friends/data/GameFriendsManager.h"

void FriendRow::Describe(Description<FriendRow>& type) {
  type.Field("profilePictureController", &FriendRow::profilePictureController)
      .Field("GenderThemeChanger", &FriendRow::GenderThemeChanger)
      .Field("Online", &FriendRow::Online)
      .Field("sloganText", &FriendRow::sloganText)
      .Field("Level", &FriendRow::Level)
      .Field("MsgBtn", &FriendRow::MsgBtn)
      .Field("Notification", &FriendRow::Notification)
      .Field("MsgCount", &FriendRow::MsgCount)
      .Field("vipTag", &FriendRow::vipTag);
}

void FriendRow::OnEnabled() {
  GameFriendsManager::onGameFriendshipDataChanged.AddWhileEnabled(this, &FriendRow::SetNewMessagesCountUI);
  VIPOfferManager::onVIPOfferStateChanged.AddWhileEnabled(this, &FriendRow::SetVIPObject);
  // A change that happened while the row was disabled didn't reach it, so the mark is set anew
  // here.
  SetVIPObject();
  // A row can be enabled before it has a player, and FollowOnline needs one. In that case
  // ShowPlayer starts the looks.
  if (userDetail) FollowOnline();
}

void FriendRow::ShowPlayer(const UserPtr& record) {
  userDetail = record;
  profilePictureController->SetData(record);
  Level->SetPlain(KovrinExtensionsMethods::ToFormat(record->ReachLevel));
  const std::string slogan = ChatWording::Slogan(*record);
  sloganText->SetPlain(slogan);
  // Without a slogan the name moves to the middle of the row.
  sloganText->Object().SetActive(!slogan.empty());
  FollowOnline();
  SetGender(record->Gender == "Male");
  SetNewMessagesCountUI();
  SetVIPObject();
}

void FriendRow::FollowOnline() {
  constexpr float kSecondsBetweenLooks = 20;
  // Ends the pending look before a new one is planned. Otherwise each ShowPlayer on a reused row
  // would start one more chain, and after three calls the row would look three times every 20
  // seconds.
  lookingAgain.Kill();
  IsOnline(AllUsers::IsUserOnline(userDetail->ID));
  lookingAgain = Tween::After(this, kSecondsBetweenLooks, &FriendRow::FollowOnline);
}

void FriendRow::SetNewMessagesCountUI() {
  const FriendshipPtr friendship =
      userDetail ? GameFriendsManager::Instance->GetGameFriendshipDataWithUser(userDetail->ID) : nullptr;
  // Without a player or a friendship the count is 0, which hides the badge.
  const int count = friendship ? friendship->GetNewMessagesCount(GameFriendsManager::UserID()) : 0;
  Notification->SetActive(count > 0);
  MsgCount->SetPlain(Concat(count));
}

void FriendRow::SetVIPObject() { vipTag->SetActive(userDetail && userDetail->IsVIP); }

void FriendRow::SetGender(bool IsMale) { GenderThemeChanger->SetTheme(IsMale ? 0 : 1); }

void FriendRow::IsOnline(bool online) { Online->SetActive(online); }

bool FriendRow::OpenChat() const { return FriendsScreens::ShowChat(userDetail->ID); }
