#include "game/liveops/common/EventHintPopup.h"

#include "engine/time/Tween.h"
#include "engine/ui/Button.h"

REGISTER(EventHintPopup);

void EventHintPopup::Describe(Description<EventHintPopup>& type) {
  type.Base<GamePopup>().Field("m_closeButton", &EventHintPopup::m_closeButton);
}

void EventHintPopup::OnPopupOpen() {
  constexpr float kDeafSeconds = 0.5f;
  m_closeButton->SetInteractable(false);
  Tween::After(this, kDeafSeconds, [this] { m_closeButton->SetInteractable(true); }).SetUnscaled();
}
