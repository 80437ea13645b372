#pragma once

#include "game/hud/rewards/bubble/RewardInfoPopUp.h"
#include "game/shell/popups/GamePopup.h"

// The ways to invite somebody from outside the game.
class FacebookInvitePanel final : public GamePopup {
 public:
  // The first one made.
  static inline Ref<FacebookInvitePanel> instance;

  static void Describe(Description<FacebookInvitePanel>& type);

  void ClosePanel() { Close(); }
  void OnInfoButton_Click();
  void OnMessengerInviteButton_Click();
  void OnFacebookShareButton_Click();
  void OnNativeShareButton_Click();

  void OnCreated() override;

 private:
  Ref<GameObject> infobuttonRect;
  // Only for who is signed in with the social network.
  Ref<GameObject> socialButton;
  std::string InfoMSg = "@friends.invite.info";
  InfoMessageTheme infoMessageTheme;
};
