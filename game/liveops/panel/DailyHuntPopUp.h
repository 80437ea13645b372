#pragma once

#include "game/shell/popups/GamePopup.h"

class Button;

// What the frame needs of the hunts' screen within it.
class I_HuntScreen {
 public:
  virtual ~I_HuntScreen() = default;

  virtual void ClaimButtonOnClick() = 0;
  virtual bool CloseHintIfAny() = 0;
};

// The frame of the hunts' screen, which is not left while a reward waits.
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
