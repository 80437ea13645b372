#pragma once

#include "game/shell/popups/GamePopup.h"

// Asks the player to update the game. Only the popup's cross closes it, not the back key.
class UpdateVersionPopup final : public GamePopup {
 public:
  static void Describe(Description<UpdateVersionPopup>& type);

  void OnUpdateClicked();
  void OnEscapePressed() override {}
};
