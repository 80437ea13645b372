#pragma once

#include "game/shell/popups/GamePopup.h"

// The story's card between two days. It goes by itself; in its last second a touch sends it away.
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
