#pragma once

#include "game/shell/popups/GamePopup.h"

class Text;

// A small window with the dates of an event. It is a part of the scene or of the page that explains the event, made
// from the template "hint/dates".
class CalenderDateManager final : public GamePopup {
 public:
  static inline Ref<CalenderDateManager> instance;

  static void Describe(Description<CalenderDateManager>& type);

  void Init(std::string_view startD, std::string_view endD, bool showCalenderIcon);
  // Does nothing. The calendar is opened by HintShowManager.
  void ShowCalender() {}
  void Show();
  void Hide();
  // Closes the HintShowManager popup.
  void CloseBtnClick();

  void OnCreated() override;
  void OnEscapePressed() override;

 private:
  Ref<Text> startDate;
  Ref<Text> endDate;
  // The arrow and the end date. Hidden if the event begins and ends on the same day.
  Ref<GameObject> until;
  Ref<GameObject> calenderIcon;
  Ref<GameObject> DateHolder;
};
