#pragma once

#include "game/shell/popups/GamePopup.h"

// The calendar of the live events, by week or by month. It opens with the one that is not authored as current.
class CalenderManager final : public GamePopup {
 public:
  NAMED_ENUM_IN_CLASS(Calenders, Weekly = 0, Monthly = 1);

  static void Describe(Description<CalenderManager>& type);

  // Switches to the other one.
  void SetCalender();
  void ChangeCalender(int i);
  void ClosePopUp() { Close(); }

  void OnStart() override { SetCalender(); }

 private:
  Ref<Image> glowWeekly;
  Ref<GameObject> weeklyPanel;
  Ref<Image> glowMonthly;
  Ref<GameObject> monthlyPanel;
  Calenders currentCalender = Calenders::Weekly;
};
