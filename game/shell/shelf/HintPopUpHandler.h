#pragma once

#include "game/shell/popups/GamePopup.h"

// A popup with a hint. Only its own button closes it, not the back key.
class HintPopUpHandler final : public GamePopup {
 public:
  static void Describe(Description<HintPopUpHandler>& type);

  void CloseHintPanel() { Close(); }

  void OnEscapePressed() override {}
};
