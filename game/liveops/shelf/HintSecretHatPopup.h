#pragma once

#include "game/shell/popups/GamePopup.h"

// Explains the rules of the secret hat in a popup. The back key doesn't close it.
class HintSecretHatPopup final : public GamePopup {
 public:
  static void Describe(Description<HintSecretHatPopup>& type);

  void HidePopUp() { Close(); }

  void OnEscapePressed() override {}
};
