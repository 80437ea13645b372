#include "game/liveops/common/EventPopup.h"

#include "engine/audio/Audio.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/shell/localisation/TimerInstanceContainer.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(EventPopup);

namespace {

constexpr float kOpeningSeconds = 0.35f;

}  // namespace

void EventPopup::Describe(Description<EventPopup>& type) {
  type.Base<GamePopup>()
      .Field("EventName", &EventPopup::EventName)
      .Field("m_timer", &EventPopup::m_timer)
      .Field("hintPopup", &EventPopup::hintPopup)
      .Call("HintButtonClicked", &EventPopup::HintButtonClicked);
}

WeekMonthlyEventTimer* EventPopup::TimerOf(std::string_view eventName) {
  const Ref<TimerInstanceContainer> timers = TimerInstanceContainer::Instance;
  return timers ? timers->GetTimerInstance<WeekMonthlyEventTimer>(eventName) : nullptr;
}

bool EventPopup::IsEventRunning() const {
  const WeekMonthlyEventTimer* const timer = TimerOf(EventName);
  return timer && timer->IsEventActiveAndUnlocked() && CheckEventActivateDeActivate::IsEventActive(EventName);
}

bool EventPopup::IsEventOver() const { return TimerOf(EventName) && !IsEventRunning(); }

void EventPopup::OnPopupOpen() {
  AddTimerText();
  shownRound = CheckEventActivateDeActivate::GetRound(EventName, GameUtilities::Now()).from;
  endWatch.Stop();
  BridgeSignals::OnDayChecked.RemoveAll(this);
  BridgeSignals::OnDayChecked.Add(this, &EventPopup::ShowNextRound);
  if (IsEventRunning()) {
    endWatch = Run(AwaitEnd());
  } else if (const auto* const timer = TimerOf(EventName); timer && timer->IsEventActiveAndUnlocked() && m_timer) {
    // The event has just ended, but its timer has not noticed yet.
    ShowFinished();
  }
}

void EventPopup::ShowNextRound() {
  if (IsEventRunning() && CheckEventActivateDeActivate::GetTimeType(EventName) == TimerType::Weekly &&
      CheckEventActivateDeActivate::GetRound(EventName, GameUtilities::Now()).from != shownRound)
    Tween::After(this, 0, &EventPopup::OnPopupOpen);
}

Routine EventPopup::AwaitEnd() {
  while (IsEventRunning()) co_await UnscaledSeconds(1);
  if (m_timer) ShowFinished();
  OnEventEnded();
}

void EventPopup::AddTimerText() {
  RemoveTimerText();
  WeekMonthlyEventTimer* const timer = TimerOf(EventName);
  if (timer && m_timer) timer->AddTimerText(*m_timer);
}

void EventPopup::RemoveTimerText() {
  if (WeekMonthlyEventTimer* const timer = TimerOf(EventName)) timer->RemoveTimerText(m_timer);
}

void EventPopup::ShowFinished() {
  RemoveTimerText();
  m_timer->SetTerm("Finished");
}

void EventPopup::SoundMissed() {
  Tween::After(this, kOpeningSeconds, [] { Audio::Play("reward/missed"); }).SetUnscaled();
}

void EventPopup::HintButtonClicked() {
  if (!IsClosing()) PopupManager->Show(hintPopup);
}

void EventPopup::OnPause(bool paused) {
  if (!paused && !IsClosing()) UpdateRivals();
}

void EventPopup::OnClose() {
  endWatch.Stop();
  BridgeSignals::OnDayChecked.RemoveAll(this);
  RemoveTimerText();
  GamePopup::OnClose();
}
