#include "game/liveops/contests/duel/DavazuzevIvezaStartCheck.h"

#include "engine/objects/Log.h"
#include "engine/ui/Text.h"
#include "game/core/time/DurationText.h"
#include "game/liveops/contests/duel/DavazuzevIvezaController.h"
#include "game/liveops/contests/duel/DavazuzevIveza_PlayerAreaPopup.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(DavazuzevIvezaStartCheck);

void DavazuzevIvezaStartCheck::Describe(Description<DavazuzevIvezaStartCheck>& type) {
  type.Base<MyEventsInitializer>()
      .Inject(&DavazuzevIvezaStartCheck::m_popup)
      .Field("clock", &DavazuzevIvezaStartCheck::clock);
}

void DavazuzevIvezaStartCheck::OnCreated() {
  instance = this;
  MyEventsInitializer::OnCreated();
}

void DavazuzevIvezaStartCheck::OnEnabled() {
  MyEventsInitializer::OnEnabled();
  Run(WatchTheEnd());
}

bool DavazuzevIvezaStartCheck::IsEventAvailable() const {
  return CheckEventActivateDeActivate::IsEventUnlocked(timeScript->EventName);
}

bool DavazuzevIvezaStartCheck::IsClaimAvailable() const {
  return DavazuzevIvezaController::instance->HasNewsFeedClaim();
}

// Returns true for a running duel too, because its half hour may reach past the event's end.
bool DavazuzevIvezaStartCheck::CanEnterAfterEnd() const {
  using enum DavazuzevIvezaController::EventState;
  const DavazuzevIvezaController::EventState state = DavazuzevIvezaController::instance->UpdateScore();
  return state == Running || state == Win;
}

bool DavazuzevIvezaStartCheck::HasDuelToShow() const { return !wasShown && CanEnterAfterEnd(); }

void DavazuzevIvezaStartCheck::ShowDuel() {
  wasShown = true;
  UnlockedBtnClick();
}

void DavazuzevIvezaStartCheck::StartThisEvent() {
  if (!IsEventAvailable() || !CheckIsUnlockedAt()) return;
  BridgeSignals::OnClaimChanged.Raise(AllEvents::Lightning_Clash);
}

void DavazuzevIvezaStartCheck::DataLoadResult(bool isSuccess) {
  if (!isSuccess) return Log::Error("Cant Open DavazuzevIveza_PlayerAreaPopup result false ");
  if (auto* const popup = m_popup->Show<DavazuzevIveza_PlayerAreaPopup>()) popup->InitialPanelOpenCall({});
}

Routine DavazuzevIvezaStartCheck::WatchTheEnd() {
  for (std::optional<bool> wasOver;;) {
    co_await UnscaledSeconds(1);
    const bool isOver = DavazuzevIvezaController::instance->IsStartTimerOver();
    const std::optional<bool> before = std::exchange(wasOver, isOver);
    const bool hasChanged = before.value_or(false) != isOver;
    if (!isOver || hasChanged) ShowTimePastTheEvent(isOver);
    ShowClockOfDuel(!isOver && DavazuzevIvezaController::instance->TimeLeft() > TimeSpan());
    if (hasChanged) BridgeSignals::OnClaimChanged.Raise(AllEvents::Lightning_Clash);
  }
}

// While a duel runs, its button shows the time left of the duel instead of the event. A player who reads "5h" there
// could miss the end of the half hour.
void DavazuzevIvezaStartCheck::ShowClockOfDuel(bool isRunning) {
  if (isRunning) {
    timeScript->RemoveTimerText(clock);
    clock->SetText(DurationText::Left(DavazuzevIvezaController::instance->TimeLeft()));
  } else if (isClockOfDuel) {
    timeScript->AddTimerText(*clock);
  }
  isClockOfDuel = isRunning;
}

// Sets the event's countdown to the time left of the duel, if the event is over but the duel still runs. Otherwise the
// countdown would say "Finished".
void DavazuzevIvezaStartCheck::ShowTimePastTheEvent(bool isOver) {
  if (!timeScript || !timeScript->IsEventIsUnlocked || timeScript->IsEventIsActive) return;
  timeScript->SetTimerString(isOver ? "@Finished" : DurationText::Left(DavazuzevIvezaController::instance->TimeLeft()));
}
