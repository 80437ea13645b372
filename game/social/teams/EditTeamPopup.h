#pragma once

#include "game/social/community/PopupView.h"

class CreateTeamPanel;

// The team's form in a window of its own, filled for its leader.
class EditTeamPopup final : public PopupView {
 public:
  static void Describe(Description<EditTeamPopup>& type);

  void HidePopup() { Close(); }
  void OnPopupOpen() override;

 private:
  Ref<CreateTeamPanel> form;
};
