#pragma once

#include "game/shell/popups/GamePopup.h"

class Button;

// An invitation that is paid with coins when it has gone out, once in a showing.
class InvitePopupController final : public GamePopup {
 public:
  static inline Ref<InvitePopupController> instnace;

  static void Describe(Description<InvitePopupController>& type);
  // Pays for an invitation, and thanks.
  static void WaitCoinAnim();

  void OpenPopup();
  void OnInviteFriendsClick();

  void OnCreated() override { instnace = this; }
  void OnPopupOpen() override { OpenPopup(); }

 private:
  Ref<Button> InviteBtn;
};
