#pragma once

#include "game/shell/popups/GamePopup.h"

class Button;

// The interface of the screen inside DailyHuntPopUp. WeaklyChallengesController implements it.
class I_HuntScreen {
 public:
  virtual ~I_HuntScreen() = default;

  virtual void ClaimButtonOnClick() = 0;
  virtual bool CloseHintIfAny() = 0;
};

// The popup around the screen of the daily hunts. While a reward waits, its close button claims the reward instead of
// closing the popup.
class DailyHuntPopUp final : public GamePopup {
 public:
  static void Describe(Description<DailyHuntPopUp>& type);

  void CloseButton();

  void OnStart() override;
  void OnEscapePressed() override;

 private:
  Ref<Button> m_closeButton;
  Ref<I_HuntScreen> m_controller;
};
