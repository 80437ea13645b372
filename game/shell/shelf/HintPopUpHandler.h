#pragma once

#include "game/shell/popups/GamePopup.h"

// A plain hint, which only its own button closes.
class HintPopUpHandler final : public GamePopup {
 public:
  static void Describe(Description<HintPopUpHandler>& type);

  void CloseHintPanel() { Close(); }

  void OnEscapePressed() override {}
};
