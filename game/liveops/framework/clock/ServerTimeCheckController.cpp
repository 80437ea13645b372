#include "game/liveops/framework/clock/ServerTimeCheckController.h"

#include "engine/cloud/Documents.h"
#include "engine/motion/Tween.h"
#include "engine/time/Clock.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/InternetChecker.h"
#include "game/liveops/framework/clock/ClockBehind.h"
#include "game/liveops/framework/clock/GameUtilitiesClock.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/framework/schedule/EventDays.h"
#include "game/ports/ServerClockPort.h"

REGISTER(ServerTimeCheckController);

namespace {

constexpr double kSecondsBetweenFetches = 1;
constexpr float kSecondsAfterFailure = 5;
// If an answer takes longer, the game was in the background meanwhile. The time in the answer can then be hours old.
constexpr double kLongestAnswerSeconds = 60;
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

// True if `time` is in the event's present round. A round lasts for seven days from its first day, so it includes days
// on which the event is over.
bool ServerTimeCheckController::IsOfCurrentRound(std::string_view eventKeyName, int64_t time) {
  const DateTime today = GameUtilities::Now().Date();
  const int firstDay = CheckEventActivateDeActivate::GetStartWeekDay(eventKeyName);
  const DateTime start = today.AddDays(-EventDays::DaysBetween(Weekday(firstDay), today.DayOfWeek()));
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
  timeAtLaunch += span;
}

bool ServerTimeCheckController::CheckTimeMisMatched() const {
  return IsServerTimeFetchSuccess && (GetServerDateTime() - Clock::Utc()).Abs() > kMaxClockDifference;
}

// Starts the clock here and not in OnStart, because other components ask for the time when they start.
void ServerTimeCheckController::OnCreated() {
  if (!instance) instance = this;
  ServerClockPort::leapBefore = ClockBehind::Begin(Clock::Utc());
  if (!GameUtilities::IsTimeMisMatched()) StartTimer(true);
}

void ServerTimeCheckController::StartTimer(bool IsAutoSet) {
  if (isTimerActive) return;
  if (IsAutoSet) timeAtLaunch = TimeAtLaunch(Clock::Utc());
  isTimerActive = IsAutoSet || IsServerTimeFetchSuccess;
}

void ServerTimeCheckController::FetchServerTime() {
  if (NextCheck >= Clock::SinceStart()) return;
  routine.Stop();
  routine = Run(GetTimeFromServer());
}

Routine ServerTimeCheckController::GetTimeFromServer() {
  if (!InternetChecker::IsConnectedtoInternet() || IsServerTimeFetchSuccess) co_return;
  NextCheck = Clock::SinceStart() + kSecondsBetweenFetches;
  if (!FirebaseInit::IsInitSuccess()) {
    co_await UnscaledSeconds(kSecondsBeforeCloudStart);
    FirebaseInit::InitFirebase();
    co_await Until([] { return FirebaseInit::IsInitSuccess(); });
  }
  // Don't await the answer here. Each new attempt stops this routine, so on a slow network no answer would ever arrive.
  Documents::AskTime().Then(this, [this, asked = Clock::SinceStart()](const std::optional<DateTime>& time) {
    TakeServerTime(Clock::SinceStart() - asked < kLongestAnswerSeconds ? time : std::nullopt);
  });
}

void ServerTimeCheckController::TakeServerTime(const std::optional<DateTime>& time) {
  if (!time) return void(Tween::After(this, kSecondsAfterFailure, [this] { FetchServerTime(); }));
  cloudTimeAtLaunch = TimeAtLaunch(*time);
  const DateTime before = GetServerDateTime();
  const bool isFarOff = (before - CloudTime()).Abs() > kMaxClockDifference;
  if (!isTimerActive || isFarOff) timeAtLaunch = *cloudTimeAtLaunch;
  IsServerTimeFetchSuccess = true;
  StartTimer(false);
  if (isFarOff) {
    const DateTime launch = TimeAtLaunch(before);
    const DateTime since = std::min(ClockBehind::Since().value_or(launch), launch);
    ServerClockPort::OnLeap.Raise({since, before, GetServerDateTime() - before});
  }
  if (!ServerClockPort::leapBefore) ClockBehind::End();
  ClockBehind::NoteServerTime(CloudTime());
  OnServerTime.Raise();
}
