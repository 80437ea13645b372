#pragma once

#include "game/shell/popups/GamePopup.h"

class Button;

// The base of an event's "how it works" (events/hint). The tap that opened it cannot close it again.
// Fields: m_closeButton, deafSeconds.
class EventHintPopup : public GamePopup {
 public:
  static void Describe(Description<EventHintPopup>& type);

  void OnPopupOpen() override;

 private:
  Ref<Button> m_closeButton;
  float deafSeconds = 0.5f;
};
