#pragma once

#include "game/social/community/PopupView.h"

class CreateTeamPanel;

// A window with the team's form, in which the leader edits the team.
class EditTeamPopup final : public PopupView {
 public:
  static void Describe(Description<EditTeamPopup>& type);

  void HidePopup() { Close(); }
  void OnPopupOpen() override;

 private:
  Ref<CreateTeamPanel> form;
};
