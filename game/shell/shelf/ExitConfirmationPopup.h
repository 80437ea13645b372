#pragma once

#include "game/shell/popups/GamePopup.h"

// Asks whether to leave the game. Unlike GameQuit, it shows no ad and doesn't mention the next reward.
class ExitConfirmationPopup final : public GamePopup {
 public:
  static void Describe(Description<ExitConfirmationPopup>& type);

  void Init() {}
  void Quit();
};
