#pragma once

#include "game/shell/popups/GamePopup.h"

// The rules as a popup of their own, which only a tap closes.
class HintSecretHatPopup final : public GamePopup {
 public:
  static void Describe(Description<HintSecretHatPopup>& type);

  void HidePopUp() { Close(); }

  void OnEscapePressed() override {}
};
