#pragma once

#include "engine/time/Routine.h"
#include "game/shell/popups/GamePopup.h"

class Button;
class DateTime;
class Text;

// The base of an event's "how it works" (events/hint). The tap that opened it cannot close it again; one that comes a
// little too early closes it as soon as it may.
// Fields: m_closeButton, deafSeconds, days.
class EventHintPopup : public GamePopup {
 public:
  static void Describe(Description<EventHintPopup>& type);

  void OnPopupOpen() override;

 protected:
  // The first and the last day on which the event runs.
  void ShowDays(DateTime first, DateTime last);

  Ref<Text> days;

 private:
  Routine HearEarlyTap();

  Ref<Button> m_closeButton;
  float deafSeconds = 0.5f;
};
