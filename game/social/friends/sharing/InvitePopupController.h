#pragma once

#include "game/shell/popups/GamePopup.h"

class Button;

// A popup that pays coins for inviting somebody. It pays only for an invitation that was sent, and once each time it is
// opened.
class InvitePopupController final : public GamePopup {
 public:
  static inline Ref<InvitePopupController> instnace;

  static void Describe(Description<InvitePopupController>& type);
  // Adds the coins and thanks the player.
  static void WaitCoinAnim();

  void OpenPopup();
  void OnInviteFriendsClick();

  void OnCreated() override { instnace = this; }
  void OnPopupOpen() override { OpenPopup(); }

 private:
  Ref<Button> InviteBtn;
};
