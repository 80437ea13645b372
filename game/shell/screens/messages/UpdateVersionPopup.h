#pragma once

#include "game/shell/popups/GamePopup.h"

// The request to update the game. Only its own cross closes it.
class UpdateVersionPopup final : public GamePopup {
 public:
  static void Describe(Description<UpdateVersionPopup>& type);

  void OnUpdateClicked();
  void OnEscapePressed() override {}
};
