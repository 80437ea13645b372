#pragma once

#include "game/hud/rewards/bubble/RewardInfoPopUp.h"
#include "game/shell/popups/GamePopup.h"

// A popup with all ways to invite somebody who doesn't play yet.
class FacebookInvitePanel final : public GamePopup {
 public:
  // The popup that was created first.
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
  // Shown only to players who have signed in with the social network.
  Ref<GameObject> socialButton;
  std::string InfoMSg = "@friends.invite.info";
  InfoMessageTheme infoMessageTheme;
};
