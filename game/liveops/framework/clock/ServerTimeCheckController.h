#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/time/DateTime.h"
#include "engine/time/Routine.h"

// The game's clock, behind GameUtilities::Now. It is set from a trusted device or else from the server, and from then
// on counts the time that really passes, in the background too: setting the device's clock does not move it. Where the
// device proves to have been hours off, the server sets it once more.
class ServerTimeCheckController final : public Component {
 public:
  static inline Ref<ServerTimeCheckController> instance;
  // Between the device and the server; so much may be the time of another country.
  static constexpr TimeSpan kMaxClockDifference = TimeSpan::FromHours(7);
  // The server has told its time, once in a run.
  static inline Event<> OnServerTime;

  // Whether a moment, in ticks, lies in the present period; 0, "none stored", never does.
  // A week runs from Sunday to Sunday, and that Sunday belongs to both weeks.
  static bool CheckIsCurrentWeek(int64_t time);
  static bool CheckIsCurrentMonth(int64_t time);
  static bool CheckIsCurrentDay(int64_t time);
  static bool CheckEvent_LastupdateTime(std::string_view eventKeyName, int64_t lastupdatetime);
  // Of a weekly event.
  static bool IsOfCurrentRound(std::string_view eventKeyName, int64_t time);

  bool IsTimerActive() const { return isTimerActive; }
  // The device's time until the clock runs.
  DateTime GetServerDateTime() const;
  // What the server has told, counted on; the device's time until then.
  DateTime CloudTime() const;
  bool IsCheckedServerTime() const { return IsServerTimeFetchSuccess; }
  // The server has answered, and the device is more than 7 hours off.
  bool CheckTimeMisMatched() const;

  // From the device's time, or from the fetched one. A clock that runs is left alone.
  void StartTimer(bool IsAutoSet);
  // At most one attempt in a second, and none after a success.
  void FetchServerTime();
  // For the driver, which moves the whole world's time; and ClockBehind.
  void Skip(TimeSpan span);

  void OnCreated() override;
  void OnQuit() override { StopAll(); }

 private:
  Routine GetTimeFromServer();
  void TakeServerTime(const std::optional<DateTime>& time);

  // What the clock would have shown when Clock::SinceStart was 0.
  DateTime timeAtLaunch;
  std::optional<DateTime> cloudTimeAtLaunch;
  bool isTimerActive = false;
  bool IsServerTimeFetchSuccess = false;
  double NextCheck = 0;
  Running routine;
};
