#pragma once

#include "game/shell/popups/GamePopup.h"

// What a player sees who has won the highest level.
class ComingSoonLevelPopup final : public GamePopup {
 public:
  static void Describe(Description<ComingSoonLevelPopup>& type);

  void HidePopup();
  void OnEscapePressed() override {}
};
