#pragma once

#include "game/shell/popups/GamePopup.h"

// Asks the player to close other apps.
class OutOfMemoryPopup final : public GamePopup {
 public:
  static void Describe(Description<OutOfMemoryPopup>& type);

  void ClosePopup() { Close(); }
};
