#pragma once

#include "engine/objects/Component.h"

// The passes' button on the main screen. The WeekMonthlyEventTimer on the same object has no dates of its own, so this
// class sets the text of its countdown.
class SeasonPassMainButtonUI final : public Component {
 public:
  static void Describe(Description<SeasonPassMainButtonUI>& type);

  void SetUI();

 private:
  void OnButtonClick_OpenSeasonPass();
  void UpdateSeasonPassTimer();
};
