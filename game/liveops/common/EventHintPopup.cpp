#include "game/liveops/common/EventHintPopup.h"

#include "engine/input/Input.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/core/time/LocalDate.h"

REGISTER(EventHintPopup);

void EventHintPopup::Describe(Description<EventHintPopup>& type) {
  type.Base<GamePopup>()
      .Field("m_closeButton", &EventHintPopup::m_closeButton)
      .Field("deafSeconds", &EventHintPopup::deafSeconds)
      .Field("days", &EventHintPopup::days);
}

void EventHintPopup::OnPopupOpen() {
  m_closeButton->SetInteractable(false);
  Tween::After(this, deafSeconds, [this] { m_closeButton->SetInteractable(true); }).SetUnscaled();
  Run(HearEarlyTap());
}

void EventHintPopup::ShowDays(DateTime first, DateTime last) {
  days->SetTerm("event.days", LocalDate::Day(first), LocalDate::Day(last));
}

Routine EventHintPopup::HearEarlyTap() {
  constexpr float kSecondsOfADoubleTap = 0.3f;
  co_await UnscaledSeconds(kSecondsOfADoubleTap);
  co_await Until([this] { return m_closeButton->IsInteractable() || Input::TouchBegan(); });
  if (!m_closeButton->IsInteractable()) OnEscapePressed();
}
