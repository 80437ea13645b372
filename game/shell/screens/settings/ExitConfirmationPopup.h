#pragma once

#include "game/shell/popups/GamePopup.h"

// A question whose texts and answers are all in its template.
class ExitConfirmationPopup final : public GamePopup {
 public:
  void Init() {}
};
