#pragma once

#include "game/shell/popups/GamePopup.h"

class Text;

// The small window with an event's dates, which stands ready in its scene or hint page: "hint/dates".
class CalenderDateManager final : public GamePopup {
 public:
  static inline Ref<CalenderDateManager> instance;

  static void Describe(Description<CalenderDateManager>& type);

  void Init(std::string_view startD, std::string_view endD, bool showCalenderIcon);
  // For templates that name it; the hint window opens the calendar.
  void ShowCalender() {}
  void Show();
  void Hide();
  // Closes the hint window.
  void CloseBtnClick();

  void OnCreated() override;
  void OnEscapePressed() override;

 private:
  Ref<Text> startDate;
  Ref<Text> endDate;
  // With the end; an event of one day has only the one date.
  Ref<GameObject> until;
  Ref<GameObject> calenderIcon;
  Ref<GameObject> DateHolder;
};
