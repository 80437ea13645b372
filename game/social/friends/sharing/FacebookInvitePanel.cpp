#include "game/social/friends/sharing/FacebookInvitePanel.h"

#include "engine/objects/GameObject.h"
#include "game/hud/rewards/bubble/CommonPanelHandler.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/signin/facebookLoginScript.h"
#include "game/social/friends/sharing/InviteFriendsNativeShare.h"

REGISTER(FacebookInvitePanel);

void FacebookInvitePanel::Describe(Description<FacebookInvitePanel>& type) {
  using Self = FacebookInvitePanel;
  type.Base<GamePopup>()
      .Field("infobuttonRect", &Self::infobuttonRect)
      .Field("socialButton", &Self::socialButton)
      .Field("InfoMSg", &Self::InfoMSg)
      .Field("infoMessageTheme", &Self::infoMessageTheme)
      .Call("ClosePanel", &Self::ClosePanel)
      .Call("OnInfoButton_Click", &Self::OnInfoButton_Click)
      .Call("OnMessengerInviteButton_Click", &Self::OnMessengerInviteButton_Click)
      .Call("OnFacebookShareButton_Click", &Self::OnFacebookShareButton_Click)
      .Call("OnNativeShareButton_Click", &Self::OnNativeShareButton_Click);
}

void FacebookInvitePanel::OnCreated() {
  if (!instance) instance = this;
  socialButton->SetActive(MyLoginManager::IsLoggedInWithFacebook());
}

void FacebookInvitePanel::OnInfoButton_Click() {
  if (!CommonPanelHandler::instance) return;
  CommonPanelHandler::instance->MessageRewardInfoPopup->OnShowPopUpInformation(
      InfoMSg, infobuttonRect.Get(), InfoPopUpLayoutType::HORIZONTAL, infoMessageTheme);
}

void FacebookInvitePanel::OnMessengerInviteButton_Click() {
  InviteFriendsNativeShare::InviteFriendsThroughFBMessenger();
}

void FacebookInvitePanel::OnFacebookShareButton_Click() { facebookLoginScript::Instance->FacebookShare(); }

void FacebookInvitePanel::OnNativeShareButton_Click() { InviteFriendsNativeShare::InviteFriendsThroughNativeShare(); }
