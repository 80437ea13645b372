#pragma once

#include "game/shell/popups/GamePopup.h"

// The help screen: topics at the left, their questions at the right.
class FAQPopUp final : public GamePopup {
 public:
  static void Describe(Description<FAQPopUp>& type);

  void CloseButtonCLicked() { Close(); }
};
