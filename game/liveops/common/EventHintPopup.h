#pragma once

#include "engine/time/Routine.h"
#include "game/shell/popups/GamePopup.h"

class Button;
class DateTime;
class Text;

// The base of the popup that explains how an event works (events/hint). A tap closes it, but not before `deafSeconds`
// have passed.
// Taps in the first 0.3 seconds are ignored, because they may belong to a double tap on the help button. A later tap
// that is still too early closes the popup as soon as `deafSeconds` are over.
class EventHintPopup : public GamePopup {
 public:
  static void Describe(Description<EventHintPopup>& type);

  void OnPopupOpen() override;

 protected:
  // Shows the first and the last day of the event.
  void ShowDays(DateTime first, DateTime last);

  Ref<Text> days;

 private:
  Routine HearEarlyTap();

  Ref<Button> m_closeButton;
  float deafSeconds = 0.5f;
};
