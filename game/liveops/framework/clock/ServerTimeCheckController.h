#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/time/DateTime.h"
#include "engine/time/Routine.h"

// The game's clock, which GameUtilities::Now reads. It starts with the device's time if that can be trusted, otherwise
// with the server's. From then on it counts the time that really passes, in the background too, so that changing the
// device's clock doesn't move it. If the server later shows that the device's time was hours off, the game's clock is
// set to the server's time.
class ServerTimeCheckController final : public Component {
 public:
  static inline Ref<ServerTimeCheckController> instance;
  // The device's clock counts as wrong if it is further than this from the server's. A smaller difference may only be
  // the time of another country.
  static constexpr TimeSpan kMaxClockDifference = TimeSpan::FromHours(7);
  // Raised when the server has told its time. After that the game doesn't ask again until it is restarted.
  static inline Event<> OnServerTime;

  // These four tell whether a stored time, in ticks, is in the present week, month or day, or in the present round of
  // the event. The time 0 means "nothing stored" and is in none of them.
  // A week begins on Sunday and includes the Sunday after it, so each Sunday belongs to two weeks.
  static bool CheckIsCurrentWeek(int64_t time);
  static bool CheckIsCurrentMonth(int64_t time);
  static bool CheckIsCurrentDay(int64_t time);
  static bool CheckEvent_LastupdateTime(std::string_view eventKeyName, int64_t lastupdatetime);
  // Like CheckEvent_LastupdateTime, for an event that runs every week.
  static bool IsOfCurrentRound(std::string_view eventKeyName, int64_t time);

  bool IsTimerActive() const { return isTimerActive; }
  // Returns the game's time, or the device's if the game's clock hasn't been started.
  DateTime GetServerDateTime() const;
  // Returns the server's present time, or the device's until the server has answered.
  DateTime CloudTime() const;
  bool IsCheckedServerTime() const { return IsServerTimeFetchSuccess; }
  // True if the server has answered, and the device's clock is more than 7 hours off.
  bool CheckTimeMisMatched() const;

  // Starts the game's clock with the device's time if `IsAutoSet`, otherwise with the server's if that is known. Does
  // nothing if the clock runs already.
  void StartTimer(bool IsAutoSet);
  // Asks the server for its time, at most once a second. Does nothing if the server has already answered.
  void FetchServerTime();
  // Moves the game's clock by `span`. Only the driver (tools/driver/) needs this, which moves the time of the whole
  // world, and ClockBehind.
  void Skip(TimeSpan span);

  void OnCreated() override;
  void OnQuit() override { StopAll(); }

 private:
  Routine GetTimeFromServer();
  void TakeServerTime(const std::optional<DateTime>& time);

  // These two are the times of the game's clock and of the server when the game was launched, that is when
  // Clock::SinceStart was 0.
  DateTime timeAtLaunch;
  std::optional<DateTime> cloudTimeAtLaunch;
  bool isTimerActive = false;
  bool IsServerTimeFetchSuccess = false;
  double NextCheck = 0;
  Running routine;
};
