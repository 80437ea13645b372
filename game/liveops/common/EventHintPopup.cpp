#include "game/liveops/common/EventHintPopup.h"

#include "engine/input/Input.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"

REGISTER(EventHintPopup);

void EventHintPopup::Describe(Description<EventHintPopup>& type) {
  type.Base<GamePopup>()
      .Field("m_closeButton", &EventHintPopup::m_closeButton)
      .Field("deafSeconds", &EventHintPopup::deafSeconds);
}

void EventHintPopup::OnPopupOpen() {
  m_closeButton->SetInteractable(false);
  Tween::After(this, deafSeconds, [this] { m_closeButton->SetInteractable(true); }).SetUnscaled();
  Run(HearEarlyTap());
}

Routine EventHintPopup::HearEarlyTap() {
  constexpr float kSecondsOfADoubleTap = 0.3f;
  co_await RealSeconds(kSecondsOfADoubleTap);
  co_await Until([this] { return m_closeButton->IsInteractable() || Input::TouchBegan(); });
  if (!m_closeButton->IsInteractable()) OnEscapePressed();
}
