#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

#include "engine/objects/Component.h"
#include "engine/time/DateTime.h"
#include "engine/time/Routine.h"
#include "game/liveops/framework/clock/KnownTime.h"

// The game's clock, behind GameUtilities::Now. It is set once, from a trusted device or else from the server, and from
// then on counts the time that really passes, in the background too: setting the device's clock does not move it. Only
// when a trusted device finds that its clock was ahead at the start does the game's go back with it.
// Without a network KnownTime judges what the device shows; where the two differ, and at the start of each new day, the
// server decides, once it can be asked.
class ServerTimeCheckController final : public Component {
 public:
  static inline Ref<ServerTimeCheckController> instance;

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
  // The device has begun a new day, which the server may deny in a moment: nothing is to end by it yet.
  bool IsDayInDoubt() const;

  // From the device's time, or from the fetched one. A clock that runs is left alone.
  void StartTimer(bool IsAutoSet);
  // At most one attempt in a second, and none after a success.
  void FetchServerTime();
  // For the driver, which moves the whole world's time.
  void Skip(TimeSpan span);

  void OnCreated() override;
  void OnUpdate() override;
  void OnPause(bool paused) override;
  void OnQuit() override;

 private:
  void SetTime(DateTime time);
  void BeginWithDevice();
  void FollowDevice(DateTime deviceTime);
  void FollowCorrection();
  void AskServer();
  static void TellTimers();
  void RefillLives();
  void NoteTime();
  Routine GetTimeFromServer();
  void TakeServerTime(const std::optional<DateTime>& time);

  // What the clock would have shown when Clock::SinceStart was 0.
  DateTime timeAtLaunch;
  std::optional<DateTime> cloudTimeAtLaunch;
  bool isTimerActive = false;
  bool isSetFromDevice = false;
  std::optional<KnownTime> known;
  // How far the game's time is from the device's, where that is not believed.
  TimeSpan doubt;
  bool mayHaveBeenAway = false;
  // Since the last start, by the device, or an earlier one again; and the server has not been asked yet.
  bool isNewDay = false;
  double nextNote = 0;
  // Not what only the driver has lived through.
  bool notesTime = true;
  bool IsServerTimeFetchSuccess = false;
  double NextCheck = 0;
  Running routine;
};
