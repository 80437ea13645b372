/*
 * Switches a panel between three blocks and passes its other buttons on to popups, sharing and
 * login. Clicks on tabs end in OpenTab, which remembers the open block in `currentTab`, and
 * MarkTab colours the two tab buttons to match. The login state is asked for anew at each click,
 * so the social tab leads to either the friends or the connect button.
 */
#include "game/social/friends/panels/InviteFBPanel.h"

#include "engine/device/System.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/FBProfileStaticClass.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/screens/FBLoginPopUp.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/signin/facebookLoginScript.h"
#include "game/shell/localisation/ThemeChanger.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/friends/requests/FriendsRequestPopupController.h"
#include "game/social/friends/sharing/FacebookInvitePanel.h"
#include "game/social/friends/sharing/InviteFriendsNativeShare.h"
#include "game/social/friends/sharing/InvitePopupController.h"

REGISTER(InviteFBPanel);

namespace {

// These are positions in `inviteBlocks`, so the blocks assigned to that field must keep this
// order.
constexpr int kConnectBlock = 0;
constexpr int kSocialBlock = 1;
constexpr int kPlayMatesBlock = 2;

}  // namespace

void InviteFBPanel::Describe(Description<InviteFBPanel>& type) {
  using Self = InviteFBPanel;
  type.Inject(&Self::_PopupManager)
      .Field("fbFriendsBtnTheme", &Self::fbFriendsBtnTheme)
      .Field("PlayMatesBtnTheme", &Self::PlayMatesBtnTheme)
      .Field("inviteBlocks", &Self::inviteBlocks)
      .Field("ConnectfbBtn", &Self::ConnectfbBtn)
      .Field("kinds", &Self::kinds)
      .Call("FBTabClick", &Self::FBTabClick)
      .Call("PlayMatesTabClick", &Self::PlayMatesTabClick)
      .Call("GiftBoxHintClick", &Self::GiftBoxHintClick)
      .Call("AddMatesClick", &Self::AddMatesClick)
      .Call("InviteFacebookFriendsClick", &Self::InviteFacebookFriendsClick)
      .Call("InviteFriendsClick", &Self::InviteFriendsClick)
      .Call("OfferInvitationClick", &Self::OfferInvitationClick)
      .Call("TestInviteOpenFriendsPanel", &Self::TestInviteOpenFriendsPanel)
      .Call("FBLoginClick", &Self::FBLoginClick)
      .Call("SignInClick", &Self::SignInClick);
}

void InviteFBPanel::OnEnabled() {
  // FriendsRequestPopupController uses this reference when it closes, to bring the panel back to
  // the playmates.
  instance = this;
  kinds->SetActive(System::IsDevelopmentBuild() || MyLoginManager::IsLoggedInWithFacebook());
  // A player without a connection starts with the playmates here, whereas Open would show them the
  // connect button.
  MyLoginManager::IsLoggedInWithFacebook() ? Open() : PlayMatesTabClick();
}

void InviteFBPanel::Open() { MyLoginManager::IsLoggedInWithFacebook() ? FBTabClick() : OpenTab(kConnectBlock); }

void InviteFBPanel::FBTabClick() {
  MarkTab(true);
  OpenTab(MyLoginManager::IsLoggedInWithFacebook() ? kSocialBlock : kConnectBlock);
}

void InviteFBPanel::PlayMatesTabClick() {
  MarkTab(false);
  OpenTab(kPlayMatesBlock);
}

void InviteFBPanel::MarkTab(bool isSocial) {
  for (const Ref<ThemeChanger>& look : fbFriendsBtnTheme) look->SetTheme(isSocial);
  for (const Ref<ThemeChanger>& look : PlayMatesBtnTheme) look->SetTheme(!isSocial);
}

void InviteFBPanel::OpenTab(int index) {
  // The second check matters when the block was switched off elsewhere: its index still equals
  // `currentTab`, but it has to be shown again.
  if (index == currentTab && inviteBlocks[index]->IsActive()) return;
  currentTab = index;
  for (int i = 0; i < std::ssize(inviteBlocks); ++i) inviteBlocks[i]->SetActive(i == index);
  // Open comes here directly for a player who isn't connected, without marking a tab. The connect
  // block belongs to the social tab, so that tab is marked here.
  if (index == kConnectBlock) MarkTab(true);
}

void InviteFBPanel::GiftBoxHintClick() { _PopupManager->Show<FacebookInvitePanel>(); }

void InviteFBPanel::AddMatesClick() {
  if (!MyLoginManager::IsLoggedIn()) return SignInClick();
  FriendsRequestPopupController::ShowOn(*_PopupManager);
}

void InviteFBPanel::SignInClick() { _PopupManager->Show<FBLoginPopUp>(); }

void InviteFBPanel::InviteFacebookFriendsClick() { InviteFriendsNativeShare::InviteFriendsThroughFBMessenger(); }

void InviteFBPanel::InviteFriendsClick() { InviteFriendsNativeShare::InviteFriendsThroughNativeShare(); }

void InviteFBPanel::OfferInvitationClick() {
  // The connect block has its own index, so a player who sees the connect button gets the popup,
  // even though the social tab is marked.
  if (currentTab == kSocialBlock) return InviteFacebookFriendsClick();
  _PopupManager->Show<InvitePopupController>();
}

void InviteFBPanel::TestInviteOpenFriendsPanel() { facebookLoginScript::Instance->FacebookInvite(); }

void InviteFBPanel::FBLoginClick() {
  if (!facebookLoginScript::Instance) return;
  // Blocks further clicks until the login answers, so that a second login can't be started from
  // this button meanwhile.
  ConnectfbBtn->SetInteractable(false);
  const auto finish = [this](const std::optional<FBUserData>& user) {
    // Comes before the check for failure, so that the player can try again after a login that gave
    // no user.
    ConnectfbBtn->SetInteractable(true);
    if (!user) return ToastMessageController::Show("friends.social.missing");
    SPrefs::SetString(DBKeys::LoggedInDate, Concat(GameUtilities::Now().Ticks()));
    // Stores the name only if none is stored yet, so a name that is already there isn't
    // overwritten.
    if (!user->UserID.empty() && !SPrefs::HasKey(DBKeys::Login_UserName))
      SPrefs::SetString(DBKeys::Login_UserName, user->UserName);
    // The button disappears once the login has returned a user id. With an empty id it stays for
    // another try.
    ConnectfbBtn->Object().SetActive(user->UserID.empty());
    FBProfileStaticClass::RaiseOnUserProfileChange();
  };
  facebookLoginScript::Instance->ModifyFBLogin({this, finish});
}
