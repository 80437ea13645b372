#include "game/liveops/lava/FrozenQuestEvent.h"

#include "engine/device/System.h"
#include "engine/objects/Description.h"
#include "engine/ui/Terms.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/StoredRecord.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/core/time/PlausibleTime.h"
#include "game/level/progress/LevelCatalogue.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/clock/ServerTimeCheckController.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/lava/FrozenQuestController.h"
#include "game/liveops/lava/FrozenQuestEventTimeHandler.h"
#include "game/liveops/lava/FrozenQuestEventTimer.h"
#include "game/ports/ServerClockPort.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(FrozenQuestEvent);

namespace {

bool IsStillRunning(const FrozenQuestPlayerPrefs& run) {
  const int minutes = FrozenQuestEvent::Instance->frozenQuestEventTimeHandler->eventTotalRunTimeInMinutes;
  return run.IsUnderWay() &&
         GameUtilities::Now() < DateTime::FromTicks(run.frozenQuestEventMatchStartTime).AddMinutes(minutes);
}

// True if `run` is under way and goes on, although the player's other device has the record `other`. A cycle without a
// result doesn't end the run, and neither does a loss in an earlier cycle. Otherwise a device that was not in use would
// end it: when the time of its old cycle is up, that device closes the cycle before it syncs. False if both devices
// have a run under way.
bool GoesOnDespite(const FrozenQuestPlayerPrefs& run, const FrozenQuestPlayerPrefs& other) {
  const bool isLostBefore = !other.eventResult && other.frozenQuestStartTime < run.frozenQuestStartTime;
  return IsStillRunning(run) && !IsStillRunning(other) && (!other.HasResult() || isLostBefore);
}

LiveEvent::Standing LavaStanding(const EventEntries& stored) {
  const auto run = Json::Read<FrozenQuestPlayerPrefs>(stored.Text(DBKeys::FrozenQuestEvent));
  if (!run) return {};
  DateTime day = DateTime::FromTicks(run->frozenQuestStartTime).Date();
  // A run that goes on holds, even if the other device has a newer cycle. The day is compared before `precedence`, so
  // change the day where it would decide otherwise.
  int precedence = 0;
  if (const auto own = Json::Read<FrozenQuestPlayerPrefs>(SPrefs::GetString(DBKeys::FrozenQuestEvent))) {
    const DateTime ownDay = DateTime::FromTicks(own->frozenQuestStartTime).Date();
    precedence = GoesOnDespite(*run, *own) - GoesOnDespite(*own, *run);
    if (precedence != 0) day = precedence > 0 ? std::max(day, ownDay) : std::min(day, ownDay);
  }
  // The wins of the day come before the streak. Otherwise a device that is still in a run could bring it back after the
  // player has won it on the other device. The start is last. Without it, two runs of one day with equal streaks would
  // count as the same.
  return {day,
          {precedence, run->winsBefore + run->eventResult, run->isEventFinished, run->currentLevelStreak,
           run->HasResult(), run->HasJoined(), run->frozenQuestStartTime}};
}

// Returns the name under which the cycle's payment is noted. It contains the cycle's start, because there may be
// several cycles a day.
std::string GiftOfCycle(const FrozenQuestPlayerPrefs& cycle) {
  return Concat("LavaQuest ", cycle.frozenQuestStartTime);
}

}  // namespace

const LiveEvents::Row kLavaQuest({.id = AllEvents::Lava_Quest,
                                  .claimReached = [] { return FrozenQuestEvent::Instance->TakeShare(); },
                                  .isWon = &LiveEvents::IsWonByAnyPrize,
                                  .schedule = DBKeys::FrozenQuestEvent,
                                  .keys = {DBKeys::FrozenQuestEvent},
                                  .standing = &LavaStanding,
                                  .reload = &FrozenQuestEvent::RereadRecord});

void FrozenQuestPlayerPrefs::Describe(Description<FrozenQuestPlayerPrefs>& type) {
  using Self = FrozenQuestPlayerPrefs;
  type.Field("frozenQuestStartTime", &Self::frozenQuestStartTime)
      .Field("frozenQuestEventMatchStartTime", &Self::frozenQuestEventMatchStartTime)
      .Field("currentLevelStreak", &Self::currentLevelStreak)
      .Field("eventResultDeclareTime", &Self::eventResultDeclareTime)
      .Field("randomSeed", &Self::randomSeed)
      .Field("eventResult", &Self::eventResult)
      .Field("isEventFinished", &Self::isEventFinished)
      .Field("eventFinishTime", &Self::eventFinishTime)
      .Field("currentGameplayStreak", &Self::currentGameplayStreak)
      .Field("winsBefore", &Self::winsBefore);
}

void FrozenQuestEvent::Describe(Description<FrozenQuestEvent>& type) {
  using Self = FrozenQuestEvent;
  type.Field("frozenQuestData", &Self::frozenQuestData)
      .Field("frozenQuestEventTimeHandler", &Self::frozenQuestEventTimeHandler)
      .Call("ADdWins", &Self::ADdWins)
      .Call("AddEventMinutes", &Self::AddEventMinutes)
      .Call("Tst_AddTime", &Self::Tst_AddTime)
      .Call("ClearData", &Self::ClearData);
}

void FrozenQuestEvent::OnCreated() {
  if (!Instance) Instance = this;
  // The record is static and may be another player's, if the game has restarted for a new one.
  LoadRecord();
  BridgeSignals::OnLevelWon.Add(this, [this](bool /*isFirstTry*/) { CountWonLevel(); });
  // The game may have been closed right after a win, before the board showed the climb. OnStreakGrown then comes at the
  // next start, and the board shows the climb.
  BridgeSignals::OnStreakGrown.Add(
      this, [] { canPlayLevelProgressAnimation |= Record().IsOpen() || Record().HasUnpaidWin(); });
  BridgeSignals::OnLevelLost.Add(this, &FrozenQuestEvent::OnLevelLose);
  ServerClockPort::ListenToLeaps(this, [](const ClockLeap& leap) {
    // If the clock was behind, move the stored times along with it, so that a run isn't over at once. If the clock was
    // ahead, MendTimes corrects the times.
    if (!frozenQuestPlayerPrefs || leap.by < TimeSpan()) return;
    for (int64_t* const time :
         {&frozenQuestPlayerPrefs->frozenQuestStartTime, &frozenQuestPlayerPrefs->frozenQuestEventMatchStartTime}) {
      *time = leap.Shift(DateTime::FromTicks(*time)).Ticks();
    }
    SaveData();
  });
  ServerTimeCheckController::OnServerTime.Add(this, &FrozenQuestEvent::Reevaluate);
}

void FrozenQuestEvent::LoadRecord() {
  auto& record = frozenQuestPlayerPrefs;
  record = StoredRecord::Load<FrozenQuestPlayerPrefs>(DBKeys::FrozenQuestEvent);
  if (!record) return;
  // The board has stones only for these streaks.
  record->currentLevelStreak =
      std::clamp(record->currentLevelStreak, 0, frozenQuestData.totalLevelStreakToCompleteForWin);
}

// Reloads the record after a sync. The countdowns must start again too, because another device's cycle has times of its
// own.
void FrozenQuestEvent::RereadRecord() {
  Instance->LoadRecord();
  Instance->Reevaluate();
}

void FrozenQuestEvent::InitializeBasicEvent() {
  LoadRecord();
  frozenQuestEventTimeHandler->OnCheckForFrozenQuestEventInitialize();
  Reevaluate();
}

void FrozenQuestEvent::Reevaluate() {
  frozenQuestEventTimeHandler->SaveStartAndEndTime();
  UpdateEventState();
  UpdateTimers();
}

void FrozenQuestEvent::SaveData() { StoredRecord::Save(DBKeys::FrozenQuestEvent, *frozenQuestPlayerPrefs); }

bool FrozenQuestEvent::IsEventRunning() const { return frozenQuestEventTimeHandler->IsEventUnlockedAndActive(); }

void FrozenQuestEvent::UpdateEventState() {
  const bool isMended = MendTimes();
  if (isMended) frozenQuestEventTimeHandler->SaveStartAndEndTime();
  frozenQuestEventState = SettleState();
  if (isMended) UpdateTimers();
}

bool FrozenQuestEvent::MendTimes() {
  if (!frozenQuestPlayerPrefs) return false;
  FrozenQuestPlayerPrefs& record = *frozenQuestPlayerPrefs;
  const auto clamped = [](int64_t ticks) {
    return PlausibleTime::ClampFuture(DateTime::FromTicks(ticks), TimeSpan::Zero()).Ticks();
  };
  const int64_t ended = std::max(record.eventResultDeclareTime, record.eventFinishTime);
  if (clamped(ended) == ended && clamped(record.frozenQuestStartTime) == record.frozenQuestStartTime) return false;
  // True if the cycle has ended because its time was up, and not with a lost level. Then only the wrong clock has ended
  // it.
  const bool isOverByClock = !record.HasResult() || record.eventResultDeclareTime >= EventMatchEndDateTime().Ticks();
  if (!record.eventResult && isOverByClock) {
    record.eventResultDeclareTime = record.eventFinishTime = 0;
    record.isEventFinished = false;
  }
  for (int64_t* const time : {&record.frozenQuestStartTime, &record.frozenQuestEventMatchStartTime,
                              &record.eventResultDeclareTime, &record.eventFinishTime})
    *time = clamped(*time);
  SaveData();
  return true;
}

FrozenQuestEventState FrozenQuestEvent::SettleState() {
  using enum FrozenQuestEventState;
  if (!frozenQuestPlayerPrefs) return NONE;
  const FrozenQuestPlayerPrefs record = Record();
  const bool isCurrent = GameUtilities::IsEqual(record.frozenQuestStartTime, eventStartDateTime.ToUtc());
  if (!isCurrent && !record.HasJoined()) return NONE;
  if (record.isEventFinished) return EVENT_FINISHED;
  if (record.HasResult()) return EVENT_RESULT_DECLARED;
  if (isCurrent && CanCollectProgress()) {
    if (record.HasJoined()) return EVENT_ONGOING;
    return LevelCatalogue::HasLevelsLeft() ? READY_TO_START_EVENT : NONE;
  }
  if (record.HasJoined()) {
    DeclareResult(false);
    return EVENT_RESULT_DECLARED;
  }
  OnEventFinished();
  return EVENT_FINISHED;
}

void FrozenQuestEvent::OnFirstInitialize() {
  EventReset::PayAndRestart(AllEvents::Lava_Quest, [] {
    const FrozenQuestPlayerPrefs last = Record();
    const DateTime now = GameUtilities::Now();
    const bool isSameDay = DateTime::FromTicks(last.frozenQuestStartTime).Date().Ticks() == now.Date().Ticks();
    frozenQuestPlayerPrefs = {.frozenQuestStartTime = now.Ticks(),
                              .winsBefore = isSameDay ? last.winsBefore + last.eventResult : 0};
    canPlayLevelProgressAnimation = false;
    SaveData();
  });
  Reevaluate();
}

void FrozenQuestEvent::OnCheckForNewMatchMakingData() {
  UpdateEventState();
  if (frozenQuestEventState != FrozenQuestEventState::READY_TO_START_EVENT) return;
  frozenQuestPlayerPrefs->frozenQuestEventMatchStartTime = GameUtilities::Now().Ticks();
  frozenQuestPlayerPrefs->currentGameplayStreak = SPrefs::GetInt(DBKeys::CurrentWinStreak);
  frozenQuestPlayerPrefs->randomSeed = GameUtilities::GetRandomSeed();
  SaveData();
  Reevaluate();
}

void FrozenQuestEvent::CountWonLevel() {
  if (Record().IsOpen()) ChangeStreak(1);
}

void FrozenQuestEvent::AddWins(int wins) {
  UpdateEventState();
  if (frozenQuestEventState == FrozenQuestEventState::EVENT_ONGOING) ChangeStreak(wins);
}

void FrozenQuestEvent::ChangeStreak(int wins) {
  const int top = frozenQuestData.totalLevelStreakToCompleteForWin;
  int& streak = frozenQuestPlayerPrefs->currentLevelStreak;
  streak = std::clamp(streak + std::min(wins, top), 0, top);
  canPlayLevelProgressAnimation = true;
  streak == top ? DeclareResult(true) : SaveData();
  Reevaluate();
}

bool FrozenQuestEvent::CanPlayLevelProgressAnimation(bool canResetValue) {
  return canResetValue ? std::exchange(canPlayLevelProgressAnimation, false) : canPlayLevelProgressAnimation;
}

void FrozenQuestEvent::OnLevelLose() {
  if (!Record().IsUnderWay()) return;
  DeclareResult(false);
  Reevaluate();
}

void FrozenQuestEvent::DeclareResult(bool isWon) {
  frozenQuestPlayerPrefs->eventResultDeclareTime = GameUtilities::Now().Ticks();
  frozenQuestPlayerPrefs->eventResult = isWon;
  SaveData();
}

void FrozenQuestEvent::OnEventFinished() {
  if (!frozenQuestPlayerPrefs || frozenQuestPlayerPrefs->isEventFinished) return;
  if (Record().HasUnpaidWin())
    Payouts::NoteClaimed(GiftOfCycle(Record()), Payouts::Round::ForGood(), {GetEventReward()});
  frozenQuestPlayerPrefs->isEventFinished = true;
  frozenQuestPlayerPrefs->eventFinishTime = GameUtilities::Now().Ticks();
  frozenQuestEventState = FrozenQuestEventState::EVENT_FINISHED;
  SaveData();
  FrozenQuestController::EventComplete();
}

void FrozenQuestEvent::OnCheckForEventFinished() {
  // The result popup comes next. It pays the win and closes the cycle.
  if (Record().HasUnpaidWin()) return;
  if (IsEventResultDeclared()) OnEventFinished();
  UpdateEventState();
  frozenQuestEventTimeHandler->OnCheckForFrozenQuestEventInitialize();
}

DateTime FrozenQuestEvent::EventMatchEndDateTime() const {
  return DateTime::FromTicks(Record().frozenQuestEventMatchStartTime, DateTime::Kind::Utc)
      .AddMinutes(frozenQuestEventTimeHandler->eventTotalRunTimeInMinutes);
}

void FrozenQuestEvent::UpdateTimers() {
  eventRuntimeTimer.reset();
  eventMatchtimeTimer.reset();
  if (frozenQuestEventState != FrozenQuestEventState::NONE) {
    // Nobody can join after the event's last day, so the countdown ends with it, even if the cycle would last longer.
    const DateTime start = DateTime::FromTicks(Record().frozenQuestStartTime, DateTime::Kind::Utc);
    const DateTime lastDayEnds = CheckEventActivateDeActivate::GetRound(DBKeys::FrozenQuestEvent, start).until;
    // Add the minutes in UTC. In local time a day may have 23 hours.
    const DateTime end = start.AddMinutes(frozenQuestEventTimeHandler->eventTotalRunTimeInMinutes);
    StartCountdown(eventRuntimeTimer, std::min(end, lastDayEnds));
  }
  if (frozenQuestEventState == FrozenQuestEventState::EVENT_ONGOING) {
    StartCountdown(eventMatchtimeTimer, EventMatchEndDateTime());
  }
  onFrozenQuestTimersReset.Raise();
}

void FrozenQuestEvent::StartCountdown(std::unique_ptr<BaseTimer>& timer, DateTime end) {
  timer = std::make_unique<BaseTimer>(this, end - GameUtilities::Now(), TimerTextStringType::DIGITAL_TEXT_FORMAT);
  timer->RegisterTimerOverCall(this, [this, ended = &timer] {
    UpdateEventState();
    ended->reset();
    onFrozenQuestTimerFinished.Raise();
  });
}

int FrozenQuestEvent::GetTotalPlayersLeft(int streakValue) const {
  return frozenQuestData.GetTotalPlayersLeft(Record().randomSeed, streakValue);
}

ItemAmountPair FrozenQuestEvent::GetEventReward() const {
  ItemAmountPair share = frozenQuestData.GetReward();
  share.amount /= GetTotalPlayersLeft(frozenQuestData.totalLevelStreakToCompleteForWin);
  return share;
}

std::vector<ItemAmountPair> FrozenQuestEvent::TakeShare() {
  if (!Record().HasUnpaidWin()) return {};
  if (Payouts::IsPaid(GiftOfCycle(Record()), Payouts::Round::ForGood())) return {};
  SetABTestingData();
  const ItemAmountPair share = GetEventReward();
  OnEventFinished();
  FrozenQuestController::ReportShare(share);
  return {share};
}

void FrozenQuestEvent::CollectEventRewards() {
  const std::vector<ItemAmountPair> share = TakeShare();
  if (share.empty()) return;
  GameExtensions::AddInInventory(share);
  GameDelegates::Raise_OnGameEventWonFinish();
  ToastMessageController::Show(Terms::Get("lava.paid", {share.front().amount}), false);
}

void FrozenQuestEvent::SetABTestingData() {
  if (IsABTestingDataLoaded) return;
  const auto* const sheet =
      ABTestingEventsHelper::GetEventData<CommonEventReward_GoogleSheet>(EventCalenderName::LavaQuest);
  IsABTestingDataLoaded = sheet && !sheet->list.empty() && !sheet->list.front().rewardList.empty();
  if (IsABTestingDataLoaded) _ABTestingdata = *sheet;
}

void FrozenQuestEvent::ADdWins() {
  if (System::IsDevelopmentBuild()) OnLevelWin();
}

void FrozenQuestEvent::AddEventMinutes(int minutes) {
  if (!System::IsDevelopmentBuild() || !frozenQuestPlayerPrefs) return;
  FrozenQuestPlayerPrefs& record = *frozenQuestPlayerPrefs;
  for (int64_t* const time : {&record.frozenQuestStartTime, &record.frozenQuestEventMatchStartTime,
                              &record.eventResultDeclareTime, &record.eventFinishTime}) {
    if (*time != 0) *time = DateTime::FromTicks(*time).AddMinutes(minutes).Ticks();
  }
  SaveData();
  Reevaluate();
}

void FrozenQuestEvent::Tst_AddTime() {
  constexpr int kSeconds = 3000;
  if (System::IsDevelopmentBuild()) GameTimeRecord::TimeSinceStart += kSeconds;
}

void FrozenQuestEvent::ClearData() {
  if (!System::IsDevelopmentBuild()) return;
  SPrefs::DeleteKey(DBKeys::FrozenQuestEvent);
  InitializeBasicEvent();
  if (FrozenQuestEventTimer::instance) FrozenQuestEventTimer::instance->CheckEventIsActive();
}
