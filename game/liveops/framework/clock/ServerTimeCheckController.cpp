#include "game/liveops/framework/clock/ServerTimeCheckController.h"

#include "engine/cloud/Documents.h"
#include "engine/inject/Container.h"
#include "engine/objects/Description.h"
#include "engine/time/Clock.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/time/MyTimeManager.h"
#include "game/level/lives/LifeManager.h"
#include "game/liveops/framework/clock/GameUtilitiesClock.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/framework/schedule/EventDays.h"

REGISTER(ServerTimeCheckController);

namespace {

constexpr TimeSpan kMostClockDifference = TimeSpan::FromHours(7);
constexpr TimeSpan kLeastCorrection = TimeSpan::FromMinutes(1);
constexpr double kSecondsBetweenFetches = 1;
constexpr double kSecondsBetweenNotes = 60;
constexpr double kSecondsForTheServer = 10;
constexpr double kSecondsBeforeCloudStart = 0.3;

DateTime TimeAtLaunch(DateTime now) {
  return (now - TimeSpan::FromSeconds(Clock::SinceStart())).As(DateTime::Kind::Utc);
}

}  // namespace

bool ServerTimeCheckController::CheckIsCurrentWeek(int64_t time) {
  const DateTime today = GameUtilities::Now().Date();
  const int day = int(today.DayOfWeek());
  const DateTime start = today.AddDays(day == 0 ? -7 : -day);
  const DateTime end = today.AddDays(day == 0 ? 1 : 7 - day);
  return time != 0 && time >= start.Ticks() && time <= end.Ticks();
}

// Since its first day began; also after its last one, until the next round.
bool ServerTimeCheckController::IsOfCurrentRound(std::string_view eventKeyName, int64_t time) {
  const DateTime today = GameUtilities::Now().Date();
  const int firstDay = CheckEventActivateDeActivate::GetStartWeekDay(eventKeyName);
  const DateTime start = today.AddDays(-EventDays::FromTo(Weekday(firstDay), today.DayOfWeek()));
  return time >= start.Ticks() && time <= start.AddDays(7).Ticks();
}

bool ServerTimeCheckController::CheckIsCurrentMonth(int64_t time) {
  const DateTime now = GameUtilities::Now();
  const DateTime moment = DateTime::FromTicks(time);
  return time != 0 && moment.Year() == now.Year() && moment.Month() == now.Month();
}

bool ServerTimeCheckController::CheckIsCurrentDay(int64_t time) {
  return time != 0 && DateTime::FromTicks(time).Date() == GameUtilities::Now().Date();
}

bool ServerTimeCheckController::CheckEvent_LastupdateTime(std::string_view eventKeyName, int64_t lastupdatetime) {
  switch (CheckEventActivateDeActivate::GetTimeType(eventKeyName)) {
    case TimerType::Weekly: return IsOfCurrentRound(eventKeyName, lastupdatetime);
    case TimerType::Monthly: return CheckIsCurrentMonth(lastupdatetime);
    case TimerType::Specific: return CheckIsCurrentDay(lastupdatetime);
    default: return false;
  }
}

DateTime ServerTimeCheckController::GetServerDateTime() const {
  return isTimerActive ? timeAtLaunch.AddSeconds(Clock::SinceStart()) : Clock::Utc();
}

DateTime ServerTimeCheckController::CloudTime() const {
  return cloudTimeAtLaunch ? cloudTimeAtLaunch->AddSeconds(Clock::SinceStart()) : Clock::Utc();
}

void ServerTimeCheckController::Skip(TimeSpan span) {
  if (cloudTimeAtLaunch) *cloudTimeAtLaunch += span;
  if (!isTimerActive) return;
  notesTime = false;
  if (doubt == TimeSpan()) {
    timeAtLaunch += span;
  } else {
    known->game = GetServerDateTime();
    known->device = Clock::Utc();
    FollowDevice(Clock::Utc() + span);
  }
}

bool ServerTimeCheckController::CheckTimeMisMatched() const {
  return IsServerTimeFetchSuccess && (GetServerDateTime() - Clock::Utc()).Abs() > kMostClockDifference;
}

bool ServerTimeCheckController::IsDayInDoubt() const {
  return isNewDay && Clock::SinceStart() < kSecondsForTheServer && InternetChecker::IsConnectedtoInternet();
}

// Before anything starts that would ask for the time.
void ServerTimeCheckController::OnCreated() {
  if (!instance) instance = this;
  if (!GameUtilities::IsTimeMisMatched()) StartTimer(true);
}

void ServerTimeCheckController::StartTimer(bool IsAutoSet) {
  if (isTimerActive) return;
  if (IsAutoSet) BeginWithDevice();
  isSetFromDevice = IsAutoSet;
  isTimerActive = IsAutoSet || IsServerTimeFetchSuccess;
}

void ServerTimeCheckController::BeginWithDevice() {
  const DateTime deviceTime = Clock::Utc();
  known = KnownTime::Stored();
  if (!known) {
    known = KnownTime{deviceTime, deviceTime, deviceTime};
    known->isDayUnasked = !InternetChecker::IsConnectedtoInternet();
  }
  FollowDevice(deviceTime);
  const bool hasDayChanged = deviceTime.Date() != known->game.Date();
  isNewDay = hasDayChanged || known->isDayUnasked;
  // A day that the server may yet deny is not noted at once.
  if (hasDayChanged) nextNote = kSecondsForTheServer;
  known->BeginAt(deviceTime + doubt);
  // The device has gone on further since the last note than the game believes. A clock that was wrong before has not.
  mayHaveBeenAway = known->game - known->device - doubt > kLeastCorrection;
}

void ServerTimeCheckController::FollowDevice(DateTime deviceTime) {
  const DateTime time = known->At(deviceTime, InternetChecker::IsConnectedtoInternet());
  doubt = time - deviceTime;
  known->isServerTime &= (doubt - (known->game - known->device)).Abs() < kLeastCorrection;
  SetTime(time);
}

void ServerTimeCheckController::OnUpdate() {
  if (!isTimerActive) return;
  if (Clock::SinceStart() >= nextNote) NoteTime();
  if (mayHaveBeenAway) RefillLives();
  const bool isInDoubt = doubt != TimeSpan();
  if ((isInDoubt || isNewDay) && InternetChecker::IsConnectedtoInternet()) AskServer();
  if (!isSetFromDevice) return;
  const TimeSpan setBack = GetServerDateTime() - doubt - Clock::Utc();
  const bool isSet = (isInDoubt ? setBack.Abs() : setBack) > kLeastCorrection;
  if (isSet && !GameUtilities::IsTimeMisMatched()) FollowCorrection();
}

// After another system was started the computer's clock can be hours ahead until the network has set it right.
void ServerTimeCheckController::FollowCorrection() {
  known->game = GetServerDateTime();
  known->device = known->game - doubt;
  FollowDevice(Clock::Utc());
  TellTimers();
}

// Also whether a new day is one, before home opens and begins events anew.
void ServerTimeCheckController::AskServer() {
  if (!IsServerTimeFetchSuccess) return FetchServerTime();
  const bool isDayRight = doubt == TimeSpan() && (CloudTime() - GetServerDateTime()).Abs() <= kMostClockDifference;
  if (std::exchange(isNewDay, false) && isDayRight) return;
  // Without a server of its own a computer would only ask itself.
  if (known->IsLongPast(CloudTime())) return;
  known->game = GetServerDateTime();
  known->BeginAt(CloudTime());
  known->isServerTime = true;
  isSetFromDevice = false;
  doubt = {};
  SetTime(CloudTime());
  nextNote = 0;
  TellTimers();
}

void ServerTimeCheckController::TellTimers() {
  MyTimeManager* const timers = Container::Process().Get<MyTimeManager>();
  if (timers && timers->IsReady()) timers->restartAllActiveEntries();
  if (LifeManager::Instance && LifeManager::Instance->IsReady())
    LifeManager::Instance->SetTimerFromKnownStartTime(true);
}

// They are what a player would miss who really was away.
void ServerTimeCheckController::RefillLives() {
  if (!LifeManager::Instance || !LifeManager::Instance->IsReady()) return;
  mayHaveBeenAway = false;
  LifeManager::Instance->GainLife(LifeManager::MaxLife);
}

// Often, as the game may be killed.
void ServerTimeCheckController::NoteTime() {
  nextNote = Clock::SinceStart() + kSecondsBetweenNotes;
  if (!isTimerActive || !notesTime) return;
  const DateTime now = GetServerDateTime();
  if (!known) known = KnownTime{.earliest = now};
  known->game = now;
  known->device = Clock::Utc();
  known->isDayUnasked = isNewDay;
  known->Store();
}

void ServerTimeCheckController::OnPause(bool paused) {
  if (paused) NoteTime();
}

void ServerTimeCheckController::OnQuit() {
  NoteTime();
  StopAll();
}

void ServerTimeCheckController::SetTime(DateTime time) { timeAtLaunch = TimeAtLaunch(time); }

void ServerTimeCheckController::FetchServerTime() {
  if (NextCheck >= Clock::SinceStart()) return;
  routine.Stop();
  routine = Run(GetTimeFromServer());
}

Routine ServerTimeCheckController::GetTimeFromServer() {
  if (!InternetChecker::IsConnectedtoInternet() || IsServerTimeFetchSuccess) co_return;
  NextCheck = Clock::SinceStart() + kSecondsBetweenFetches;
  if (!FirebaseInit::IsInitSuccess()) {
    co_await RealSeconds(kSecondsBeforeCloudStart);
    FirebaseInit::InitFirebase();
    co_await Until([] { return FirebaseInit::IsInitSuccess(); });
  }
  // The answer is not awaited here: on a slow network the next attempt would cut off each one before it.
  Documents::AskTime().Then(this, &ServerTimeCheckController::TakeServerTime);
}

void ServerTimeCheckController::TakeServerTime(const std::optional<DateTime>& time) {
  if (!time) return;
  cloudTimeAtLaunch = TimeAtLaunch(*time);
  if (!isTimerActive) SetTime(*time);
  IsServerTimeFetchSuccess = true;
  StartTimer(false);
}
