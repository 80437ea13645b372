#pragma once

#include "game/shell/popups/GamePopup.h"

// The help screen, with topics on the left and their questions on the right.
class FAQPopUp final : public GamePopup {
 public:
  static void Describe(Description<FAQPopUp>& type);

  void CloseButtonCLicked() { Close(); }
};
