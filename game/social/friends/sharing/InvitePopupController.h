#pragma once

#include "game/shell/popups/GamePopup.h"

class Button;

// An invitation that is thanked for with coins, once in a showing.
class InvitePopupController final : public GamePopup {
 public:
  static inline Ref<InvitePopupController> instnace;

  static void Describe(Description<InvitePopupController>& type);
  static void WaitCoinAnim();

  void OpenPopup();
  void OnInviteFriendsClick();

  void OnCreated() override { instnace = this; }
  void OnPopupOpen() override { OpenPopup(); }

 private:
  Ref<Button> InviteBtn;
};
