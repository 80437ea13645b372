#pragma once

#include "game/shell/popups/GamePopup.h"

// Tells players who have won the highest level that more levels will come.
class ComingSoonLevelPopup final : public GamePopup {
 public:
  static void Describe(Description<ComingSoonLevelPopup>& type);

  void HidePopup();
  void OnEscapePressed() override {}
};
