#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/time/Clock.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/time/DurationText.h"
#include "game/level/progress/LevelCatalogue.h"
#include "game/liveops/badges/RewardClaimManger.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/bridge/HenryFortune.h"
#include "game/liveops/framework/clock/GameUtilitiesClock.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/liveops/framework/clock/TimeMismatchTimeIconHidder.h"
#include "game/liveops/framework/eventdata/ABTestingEventsPriortyManager.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/framework/schedule/EventDays.h"
#include "game/liveops/framework/starters/MyEventsInitializer.h"
#include "game/ports/AccountPort.h"
#include "game/services/accounts/screens/MiniLoginPopup.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(WeekMonthlyEventTimer);

namespace {

namespace Store = CheckEventActivateDeActivate;

// If a monthly event runs several times in a month and has IsMonthEndDate, it doesn't begin again on this date or
// later. Its last round goes on until the end of the month instead.
constexpr int kFirstSpareDate = 29;
constexpr TimeSpan kMinShownTime = TimeSpan::FromSeconds(2);
constexpr TimeSpan kLastMinute = TimeSpan::FromMinutes(1);
constexpr TimeSpan kLongestShownDay = TimeSpan::FromSeconds(24 * 60 * 60 - 1);
constexpr double kSlowRefreshSeconds = 60;

// The text keys for an event that is over, in the order of TimerType.
constexpr const char* kFinishedTerms[] = {"has been finished, Please wait for next week",
                                          "has been finished, Please wait for next month",
                                          "has been finished, Please wait for next activate", "has been finished"};

// Returns the end of a countdown to the end of today (0), tomorrow (1) and so on. A countdown finishes kMinShownTime
// before its end. That time is added here, so that it finishes right after midnight.
DateTime EndOfDayIn(int days) { return EventDays::MidnightIn(days + 1) + kMinShownTime; }

// Whether the player can claim a prize, which is a reason to keep the button after the event's end.
bool HasPrizeWaiting(AllEvents event) {
  // The booster rush has no prizes. Its "claim" is only the win streak.
  if (event == AllEvents::Booster_Rush) return false;
  // The mark on the fortune's button is only for the free track. But chests of a bought track may wait too.
  const bool hasBoughtChests = event == AllEvents::Henerys_Fortune && HenryFortune::IsAnyRewardClaimPending();
  return hasBoughtChests || RewardClaimManger::IsClaimAvailable(event);
}

void ShowIfThere(const Ref<GameObject>& object, bool shown) {
  if (object) object->SetActive(shown);
}

}  // namespace

void WeekMonthlyEventTimer::Describe(Description<WeekMonthlyEventTimer>& type) {
  using Self = WeekMonthlyEventTimer;
  type.Inject(&Self::popupManager)
      .Field("EventName", &Self::EventName)
      .Field("EventDayData", &Self::authored)
      .Field("schedule", &Self::schedule)
      .Field("TimerTextAr", &Self::TimerTextAr)
      .Field("LockedButton", &Self::LockedButton)
      .Field("UnlockedButton", &Self::UnlockedButton)
      .Field("UnlockAtText", &Self::UnlockAtText)
      .Field("MainRootOfButton", &Self::MainRootOfButton)
      .Field("TimerIcon", &Self::TimerIcon)
      .Field("isNetRequire", &Self::isNetRequire)
      .Field("WantToDeActivateLockedBtn", &Self::WantToDeActivateLockedBtn)
      .Field("WantToDeActivateParent", &Self::WantToDeActivateParent)
      .Field("UnlockButtonClickEvent", &Self::UnlockButtonClickEvent)
      .Field("OnEventFinishedCallBack", &Self::OnEventFinishedCallBack)
      .Field("OnEventInitializeCallBack", &Self::OnEventInitializeCallBack)
      .Call("UnlockedBtnClick", &Self::UnlockedBtnClick)
      .Call("CheckEventIsActive", &Self::CheckEventIsActive)
      .Call("LockBtnClicked", &Self::LockBtnClicked)
      .Call("OpenFBLoginPopUp", &Self::OpenFBLoginPopUp);
}

DateTime WeekMonthlyEventTimer::GetTimeNow() { return GameUtilities::Now(); }

bool WeekMonthlyEventTimer::IsAchiveActivateTime() const { return Store::CheckActivateTime(EventName); }

void WeekMonthlyEventTimer::IsOpenOnceCalled() { Store::SetIsOpenOnce(EventName); }

DateTime WeekMonthlyEventTimer::GetEventStartDateTime() const {
  switch (schedule.timerType) {
    case TimerType::Weekly: return EventDays::StartOfLatest(schedule.WeeklyStartDay);
    case TimerType::Monthly: return EventDays::MidnightIn(schedule.MonthlyStartDate - GetTimeNow().Day() + 1);
    default: return GetTimeNow();
  }
}

DateTime WeekMonthlyEventTimer::GetEventEndDateTime() const {
  const auto after = [this](int days) { return GetEventStartDateTime().AddDays(days).AddSeconds(-1); };
  switch (schedule.timerType) {
    case TimerType::Weekly: return after(EventDays::DaysBetween(schedule.WeeklyStartDay, schedule.WeeklyEndDay) + 1);
    case TimerType::Monthly: return after(schedule.MonthlyEndDate - schedule.MonthlyStartDate);
    default: return GetTimeNow();
  }
}

void WeekMonthlyEventTimer::OnCreated() {
  SetDataToEventTimer();
  if (TimerIcon) TimeMismatchTimeIconHidder::Instance->AddIcon(*TimerIcon);
}

void WeekMonthlyEventTimer::SetDataToEventTimer() {
  if (!authored) return;
  schedule.SetData(*authored);
  if (const auto minutes = ABTestingEventsPriortyManager::GetEventTime(EventName)) {
    schedule.ActivateTime = float(*minutes);
  }
  schedule.Priority = ABTestingEventsPriortyManager::GetEventPriority(EventName).value_or(schedule.Priority);
}

void WeekMonthlyEventTimer::OnStart() {
  SetDBKeysValues();
  if (UnlockAtText) UnlockAtText->SetTerm("Level {0}", schedule.UnlockedAt);
  CheckEventIsActive();
  // The text must change with the language at once. While more than a day is left, it is otherwise written only once a
  // minute.
  Terms::OnChanged.Add(this, [this] {
    if (countdown) CountDownTo(countdownEnd);
  });
  BridgeSignals::OnDayChecked.Add(this, &WeekMonthlyEventTimer::BeginNextRound);
  BridgeSignals::OnClaimChanged.Add(this, [this](AllEvents event) {
    if (event == schedule.MyEventType) ShowWhileWorthEntering();
  });
  OnEventInitializeCallBack.Raise();
}

void WeekMonthlyEventTimer::BeginNextRound() {
  // The countdown may have ended while the game was in the background, or a wrong clock may have started it.
  if (countdown)
    CountDownTo(Store::IsEventActive(EventName) && countdownEnd <= EndOfRound() ? countdownEnd : GetTimeNow());
  if (!Store::IsEventActive(EventName) || (IsEventIsActive && !HasMissedItsTurn())) return;
  ShowIfThere(MainRootOfButton, true);
  CheckEventIsActive();
  OnEventInitializeCallBack.Raise();
}

// True if the event was switched on in this round, but has no countdown. This happens when a wrong clock is corrected:
// in the round of the wrong clock, the event was still waiting for its turn.
bool WeekMonthlyEventTimer::HasMissedItsTurn() const {
  return IsEventIsUnlocked && !countdown && schedule.timerType != TimerType::None &&
         Store::IsAchieveFirstNextTime(EventName);
}

void WeekMonthlyEventTimer::ShowWhileWorthEntering() {
  if (!IsEventIsUnlocked || !WantToDeActivateParent || !LockedButton) return;
  const auto* const starter = Object().Get<MyEventsInitializer>();
  const bool isWaiting = HasPrizeWaiting(schedule.MyEventType) || (starter && starter->CanEnterAfterEnd());
  ShowIfThere(LockedButton->Parent(), (IsEventIsActive && IsWorthEntering()) || isWaiting);
  // When the last round's prize has been claimed, hide the button if the new round is still waiting for its turn.
  ShowIfThere(MainRootOfButton, isWaiting || IsAchiveActivateTime());
}

bool WeekMonthlyEventTimer::IsWorthEntering() const {
  if (schedule.timerType == TimerType::None) return true;
  const auto* const starter = Object().Get<MyEventsInitializer>();
  return starter ? starter->IsWorthEntering() : LevelCatalogue::HasLevelsLeft();
}

void WeekMonthlyEventTimer::SetDBKeysValues() {
  // Players who already have the event keep it, even if an update of the game unlocks it at a later level.
  if (Store::HasStoredSchedule(EventName) && Store::IsEventUnlocked(EventName)) {
    schedule.UnlockedAt = std::min(schedule.UnlockedAt, Store::GetUnlockedAt(EventName));
  }
  Store::SetUnlockedAt(EventName, schedule.UnlockedAt);
  Store::SetUnlockedType(EventName, schedule.unlockedType);
  Store::SetTimerType(EventName, schedule.timerType);
  Store::SetActivateTime(EventName, schedule.ActivateTime);
  Store::SetPriority(EventName, schedule.Priority);
  Store::SetResetType(EventName, schedule.IsResetInCurrentInterval);
  if (schedule.timerType == TimerType::Weekly) {
    Store::SetStartWeekDay(EventName, schedule.WeeklyStartDay);
    Store::SetEndWeekDay(EventName, schedule.WeeklyEndDay);
    // This isn't the number of days: Sunday is 0, so the result for Friday to Sunday is 6. Use GetRound for the real
    // days.
    Store::SetEventInterval(EventName, std::abs(int(schedule.WeeklyEndDay) - int(schedule.WeeklyStartDay)) + 1);
  } else if (schedule.timerType == TimerType::Monthly) {
    FitMonthlyWindow();
    Store::SetStartDate(EventName, schedule.MonthlyStartDate);
    Store::SetEndDate(EventName, schedule.MonthlyEndDate);
    Store::SetEventInterval(EventName, std::abs(schedule.MonthlyEndDate - schedule.MonthlyStartDate) + 1);
  } else if (schedule.timerType == TimerType::Specific) {
    Store::SetSpecificDays(EventName, schedule.SpecificDays);
  }
}

void WeekMonthlyEventTimer::FitMonthlyWindow() {
  const DateTime now = GetTimeNow();
  const int today = now.Day();
  const int lastDate = DateTime::DaysInMonth(now.Year(), now.Month());
  if (!schedule.IsResetInCurrentInterval) {
    if (schedule.IsMonthEndDate) schedule.MonthlyEndDate = lastDate;
    return;
  }
  const int period = schedule.MonthlyEndDate - schedule.MonthlyStartDate + 1;
  if (today <= schedule.MonthlyEndDate || period < 1) return;

  int start = today - today % period + schedule.NextTimeOpenDays + 1;
  if (start >= kFirstSpareDate && schedule.IsMonthEndDate) start -= period;
  if (start >= lastDate) return;
  schedule.MonthlyStartDate = start;
  schedule.MonthlyEndDate = schedule.IsMonthEndDate ? lastDate : std::min(start + period - 1, lastDate);
}

void WeekMonthlyEventTimer::CheckEventIsActive() {
  IsEventIsActive = Store::IsEventActive(EventName);
  IsEventIsUnlocked = Store::IsEventUnlocked(EventName);
  if (!IsEventIsUnlocked) return ShowLocked();

  ShowIfThere(UnlockedButton, true);
  ShowIfThere(LockedButton, false);
  const bool isSwitchedOn = Store::IsAchieveFirstNextTime(EventName);
  if (IsEventIsActive && schedule.ActivateTime > 0) SwitchOnIfItsTurn(isSwitchedOn);

  if (isSwitchedOn) {
    StartCountdown();
  } else if (Store::CurrentActiveEventList.contains(EventName)) {
    Log::Info("Check CurrentPriority ", Store::HasActivateFirstNextTime(EventName) ? 2 : 1, "[", EventName, "]");
    Store::SetActivateFirstNextTime(EventName);
    StartCountdown();
  } else {
    SetTimerString("@Finished");
    ShowIfThere(MainRootOfButton, false);
  }
  if (Store::IsEventUnlockedAndActive(EventName)) Store::CheckIsOpenOnce(EventName);
  ShowWhileWorthEntering();
}

void WeekMonthlyEventTimer::ShowLocked() {
  SetTimerString("@Locked");
  ShowIfThere(UnlockedButton, false);
  ShowIfThere(MainRootOfButton, false);
  ShowIfThere(LockedButton, !WantToDeActivateLockedBtn);
  HideParentIfWanted();
  Store::DeleteEventKeys(EventName, true, true);
}

void WeekMonthlyEventTimer::HideParentIfWanted() {
  if (WantToDeActivateParent && LockedButton) ShowIfThere(LockedButton->Parent(), false);
}

void WeekMonthlyEventTimer::SwitchOnIfItsTurn(bool isSwitchedOn) {
  const bool isBack = isSwitchedOn && Store::CurrentActiveEventList.insert(EventName).second;
  const bool isNew = Store::ActiveEventList.insert(EventName).second;

  const bool hasWaited = Clock::SinceStart() - Store::LastOpenEventTime >= schedule.ActivateTime * 60;
  const bool isItsTurn = !Store::IsAdded && Store::currentPriority >= schedule.Priority && hasWaited;
  if (isItsTurn && Store::CurrentActiveEventList.insert(EventName).second) {
    Store::IsAdded = true;
    Store::LastOpenEventTime = Clock::SinceStart();
    Store::currentPriority = schedule.Priority;
  }
  if (isBack || isNew) {
    Store::AddEventInPriorityDict(EventName, schedule.Priority);
  } else {
    Store::UpdateCurrentPriority(EventName);
  }
  ++Store::ActivateEventsCounter;
}

void WeekMonthlyEventTimer::StartCountdown() {
  switch (schedule.timerType) {
    case TimerType::Weekly: return IsEventIsActive ? Refresh() : SetTimerString("@Finished");
    case TimerType::Monthly: return IsEventIsActive ? CountDownTo(EndOfRound()) : SetTimerString("@Finished");
    case TimerType::Specific: return CountDownTo(EndOfRound());
    case TimerType::None: IsEventIsActive = true;
  }
}

DateTime WeekMonthlyEventTimer::EndOfRound() const {
  switch (schedule.timerType) {
    case TimerType::Weekly: return EndOfDayIn(EventDays::DaysBetween(GetTimeNow().DayOfWeek(), schedule.WeeklyEndDay));
    case TimerType::Monthly: return EndOfDayIn(schedule.MonthlyEndDate - GetTimeNow().Day());
    default: return EndOfDayIn(0);
  }
}

void WeekMonthlyEventTimer::Refresh() {
  if (IsEventIsActive) CountDownTo(EndOfRound());
}

void WeekMonthlyEventTimer::CountDownTo(DateTime end) {
  countdown.Stop();
  countdownEnd = end;
  if (end - GetTimeNow() < kMinShownTime) return Finish();
  countdown = RunAlways(ActivateTimer(end));
}

void WeekMonthlyEventTimer::OnPause(bool paused) {
  // Otherwise the text from before the pause could stay for up to a minute.
  if (!paused && countdown) CountDownTo(countdownEnd);
}

Routine WeekMonthlyEventTimer::ActivateTimer(DateTime endDate) {
  for (TimeSpan left = endDate - GetTimeNow(); left >= kMinShownTime; left = endDate - GetTimeNow()) {
    // EndOfDayIn adds some seconds. Without this limit, an event of one day would begin with "01d 00h".
    if (schedule.timerType == TimerType::Specific) left = std::min(left, kLongestShownDay);
    SetTimerString(left < kLastMinute ? Terms::Get("time.left.seconds", {left.Seconds()}) : DurationText::Left(left));
    co_await UnscaledSeconds(left.Days() > 0 ? kSlowRefreshSeconds : 1);
  }
  Finish();
}

// Calls the handlers last, because they may start the next countdown.
void WeekMonthlyEventTimer::Finish() {
  IsEventIsActive = false;
  SetTimerString("@Finished");
  ShowWhileWorthEntering();
  OnEventFinishedCallBack.Raise();
}

void WeekMonthlyEventTimer::SetTimerString(std::string text) {
  TimerString = std::move(text);
  for (const Ref<Text>& label : TimerTextAr) {
    if (label) label->SetText(TimerString);
  }
}

void WeekMonthlyEventTimer::AddTimerText(Text& label) {
  label.SetText(TimerString);
  TimerTextAr.push_back(&label);
}

void WeekMonthlyEventTimer::UnlockedBtnClick() {
  if (GameUtilities::IsTimeMisMatched()) {
    TimeCheck::StopSessionEvents();
    return TimeCheck::Instance->ShowTimeChangedPopup();
  }
  if ((isNetRequire || schedule.isRequiredLogiIn) && InternetChecker::IsInternetOff()) {
    return InternetChecker::Instance->ShowNoInternetPopup();
  }
  if (!schedule.isRequiredLogiIn || GameUtilities::IsLoggedIn()) return ClickEvent();
  // The event is over and no prize waits, so there is no reason to sign in.
  if (!Store::IsEventActive(EventName) && !HasPrizeWaiting(schedule.MyEventType)) return SayFinished();
  if (auto* const login = popupManager->Show<MiniLoginPopup>()) login->ShowEventsTitle();
}

// True if the event is over and the player has nothing to claim. False for an event with a start check, which decides
// for itself whether the player can enter.
bool WeekMonthlyEventTimer::IsOverAndEmpty() const {
  if (Object().Get<MyEventsInitializer>() || Store::IsEventActive(EventName)) return false;
  return !HasPrizeWaiting(schedule.MyEventType);
}

void WeekMonthlyEventTimer::ClickEvent() {
  if (!IsEventIsUnlocked) return LockBtnClicked();
  const bool isOverForEver = !IsEventIsActive && !schedule.isRequiredLogiIn && schedule.timerType == TimerType::None;
  if (isOverForEver || IsOverAndEmpty()) return SayFinished();
  if (isNetRequire && InternetChecker::IsInternetOff()) {
    return ToastMessageController::Show("Please Check Your Internet Connection is On!");
  }
  if (GameUtilities::IsTimeMisMatched()) return ToastMessageController::Show("Please Check Your DateTime Is Auto-Set!");
  if (schedule.isRequiredLogiIn && !GameUtilities::IsLoggedIn()) {
    return ToastMessageController::Show("Please log-In first!");
  }
  if (UnlockButtonClickEvent.IsEmpty()) return SayFinished();
  TimeCheck::Instance->CheckForTimeMismatchAndOpenPopUpIfMismatch({this, [this] { UnlockButtonClickEvent.Raise(); }},
                                                                  false);
}

void WeekMonthlyEventTimer::SayFinished() const {
  ToastMessageController::Show(Terms::Get(kFinishedTerms[int(schedule.timerType)], {Terms::Get(EventName)}), false);
}

void WeekMonthlyEventTimer::LockBtnClicked() {
  if (IsEventIsUnlocked) return;
  ToastMessageController::Show(Terms::Get("will be unloked at", {Terms::Get(EventName), schedule.UnlockedAt}), false);
}

void WeekMonthlyEventTimer::OpenFBLoginPopUp() { popupManager->Show("FBLoginPopUp"); }
