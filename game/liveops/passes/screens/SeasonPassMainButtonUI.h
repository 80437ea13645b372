#pragma once

#include "engine/objects/Component.h"

// The passes' button on the main screen. Its timer has no schedule of its own, and shows the pass's countdown.
class SeasonPassMainButtonUI final : public Component {
 public:
  static void Describe(Description<SeasonPassMainButtonUI>& type);

  void SetUI();

 private:
  void OnButtonClick_OpenSeasonPass();
  void UpdateSeasonPassTimer();
};
