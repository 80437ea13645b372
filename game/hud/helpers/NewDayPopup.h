#pragma once

#include "game/shell/popups/GamePopup.h"

// The card that the story shows between two days. It closes by itself after 3 seconds. After the first 2 seconds, a tap
// closes it too.
class NewDayPopup final : public GamePopup {
 public:
  static void Describe(Description<NewDayPopup>& type);

  void Init(Callback<> onComplete);
  void OnPointerDown();

  void OnEnabled() override;

 private:
  Routine Stay();

  bool isOpening = false;
};
