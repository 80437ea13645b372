#pragma once

#include "game/social/community/PopupView.h"

class Text;

// Asks whether the player really wants to leave the team.
class LeaveTeamPopup final : public PopupView {
 public:
  static inline Ref<LeaveTeamPopup> THIS;

  static void Describe(Description<LeaveTeamPopup>& type);

  void YesClick();
  void NoClick() { CloseClick(); }

  void OnCreated() override { THIS = this; }
  void OnEnabled() override { CloseWithTeam(); }
  void OnPopupOpen() override;

 private:
  Ref<Text> question;
  Ref<Button> YesBtn;
  Ref<Button> NoBtn;
};
