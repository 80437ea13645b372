#pragma once

#include "game/shell/popups/GamePopup.h"

// The calendar of the live events, with a weekly and a monthly page. It opens on the page that isn't named by
// `currentCalender` in the template, because OnStart switches the page once.
class CalenderManager final : public GamePopup {
 public:
  NAMED_ENUM_IN_CLASS(Calenders, Weekly = 0, Monthly = 1);

  static void Describe(Description<CalenderManager>& type);

  // Switches between the weekly and the monthly page.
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
