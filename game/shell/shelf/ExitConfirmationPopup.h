#pragma once

#include "game/shell/popups/GamePopup.h"

// Asks whether to leave the game, without the reward hint and the ad of GameQuit.
class ExitConfirmationPopup final : public GamePopup {
 public:
  static void Describe(Description<ExitConfirmationPopup>& type);

  void Init() {}
  void Quit();
};
