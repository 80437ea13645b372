#pragma once

#include "game/shell/popups/GamePopup.h"

class Button;

// A popup with two buttons, which open the spin wheel and the play-time rewards.
class FreeRewardPopUp final : public GamePopup {
 public:
  static void Describe(Description<FreeRewardPopUp>& type);

  void AddClickListenerForSpinner();
  void Spinner();
  void PlayTime();

  void OnStart() override;

 private:
  Ref<Button> m_spinnerButton;
  Ref<Button> m_playTimeButton;
};
