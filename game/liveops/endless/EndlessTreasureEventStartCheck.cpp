/*
 * Drives the endless treasure's cycle of runs and pauses, and keeps its button up to date. A run
 * and a pause share one stored timer, and the stored state tells which of the two the timer is
 * counting. OnStart checks the state once and then starts a loop that, once a second, corrects the
 * timer, ends a phase that is over, and refreshes the button and the listeners. Each change of
 * phase ends in CheckEventStatus, which turns the state None into a new run with fresh chains.
 */
#include "game/liveops/endless/EndlessTreasureEventStartCheck.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/DurationText.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/core/time/PlausibleTime.h"
#include "game/liveops/endless/EndlessTreasureController.h"
#include "game/liveops/endless/EndlessTreasureDataHandler.h"
#include "game/liveops/endless/StaticEndlessTreasureEventTimer.h"
#include "game/liveops/framework/register/Rounds.h"

REGISTER(EndlessTreasureEventStartCheck);

namespace {

namespace Cycle = StaticEndlessTreasureEventTimer;

constexpr int kMinutesBetweenDevices = 60;

GlobalTimerScript::Countdown PhaseLeft() {
  return GlobalTimerScript::GetTimer(Cycle::ChefEndlessTreasureEventTimerKey);
}

void BeginPhase(Cycle::State state, int minutes) {
  Cycle::SetCurrentState(state);
  Cycle::StartTimer(minutes);
}

// True if the stored pause ends later than a pause can. Then it began while the clock was ahead.
bool IsPauseOfWrongClock() {
  const std::optional<DateTime> end = GlobalTimerScript::StoredMoment(Cycle::ChefEndlessTreasureEventTimerKey);
  // The extra hour is tolerance. If a pause lasted 120 minutes, a stored end up to 180 minutes
  // from now would still count as a real one, and only a later end would be rejected.
  return Cycle::GetCurrentState() == Cycle::State::Finished && end &&
         *end > GameUtilities::Now().AddMinutes(Cycle::eventHoldInMinutes + kMinutesBetweenDevices) &&
         PlausibleTime::IsConfirmed();
}

// A run can end at most one full run from now, and its start can't lie ahead at all. These are the
// two limits passed here. Pauses are left out, because IsPauseOfWrongClock deals with them.
void BringRunNear() {
  if (Cycle::GetCurrentState() != Cycle::State::Running) return;
  PlausibleTime::ClampStored(Cycle::ChefEndlessTreasureEventTimerKey, TimeSpan::FromMinutes(Cycle::eventTimeInMinutes));
  PlausibleTime::ClampStored(Cycle::RunStartKey, TimeSpan::Zero());
}

}  // namespace

void EndlessTreasureEventStartCheck::Describe(Description<EndlessTreasureEventStartCheck>& type) {
  using Self = EndlessTreasureEventStartCheck;
  type.Field("btnTimerTxt", &Self::btnTimerTxt).Field("offer", &Self::offer).Field("badge", &Self::badge);
}

bool EndlessTreasureEventStartCheck::IsEndlessUnlocked() { return Cycle::IsEventActive(); }

std::string EndlessTreasureEventStartCheck::TimeLeftText() { return DurationText::Left(PhaseLeft().parts.Span()); }

void EndlessTreasureEventStartCheck::ResetSaleOfferData() {
  EndlessTreasureDataHandler::ResetCounters();
  SPrefs::DeleteKey(Cycle::ChefEndlessTreasureEventUnlockedKey);
  EndlessTreasureController::StartEvent();
}

void EndlessTreasureEventStartCheck::OnCreated() {
  if (!instance) instance = this;
}

void EndlessTreasureEventStartCheck::OnStart() {
  // While the event is locked, the button is hidden and the loop doesn't start. Nothing in this
  // method looks again later.
  Object().SetActive(IsEndlessUnlocked());
  if (!IsEndlessUnlocked()) return;
  CheckEventStatus();
  RunAlways(CountDown());
}

bool EndlessTreasureEventStartCheck::CheckEventStatus() {
  if (!IsEndlessUnlocked()) return false;
  if (Cycle::GetCurrentState() == Cycle::State::None) {
    BeginPhase(Cycle::State::Running, Cycle::eventTimeInMinutes);
    GlobalTimerScript::SetTimer(Cycle::RunStartKey);
    ResetSaleOfferData();
  }
  SPrefs::SetString(DBKeys::IsCurretlyRunningEndlessTreasureEvent, "Yes");
  if (Cycle::GetCurrentState() == Cycle::State::Running) return true;
  // This runs on each call during a pause, not just on the first: once when the run ends, and
  // again if OnStart finds the pause still going.
  EndlessTreasureController::CompletEvent();
  return false;
}

Routine EndlessTreasureEventStartCheck::CountDown() {
  while (true) {
    // Must come before PhaseLeft, so that the same pass already judges the corrected timer.
    BringRunNear();
    // A pause from a wrong clock is cut short here instead of being waited out. The button is
    // refreshed afterwards, so it shows the new phase in the same pass.
    if (PhaseLeft().finished || IsPauseOfWrongClock()) EventEnds();
    UpdateButtonInfo();
    onTimerTextChange.Raise(TimeLeftText());
    co_await UnscaledSeconds(1);
  }
}

void EndlessTreasureEventStartCheck::UpdateButtonInfo() {
  offer->SetActive(Cycle::GetCurrentState() != Cycle::State::Finished);
  btnTimerTxt->SetText(TimeLeftText());
  badge->SetActive(EndlessTreasureDataHandler::Instance->IsNextRewardFree(SidePanels::MainPanel));
}

// Ends the run or the pause. After a pause, the next run must begin at once, because it starts the chains again. If it
// began later, players could take free cards before it and the same ones again after it.
void EndlessTreasureEventStartCheck::EventEnds() {
  Log::Info("|=>| Endless is ended called!!");
  // After a run, Running becomes Finished, and the call below returns false. After a pause,
  // Finished becomes None, and the same call turns None into Running at once.
  if (Cycle::GetCurrentState() == Cycle::State::Running) {
    Rounds::KeepStored(AllEvents::Endless_Treasure);
    BeginPhase(Cycle::State::Finished, Cycle::eventHoldInMinutes);
  } else {
    Cycle::SetCurrentState(Cycle::State::None);
  }
  CheckEventStatus();
}
