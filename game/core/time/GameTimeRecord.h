#pragma once

#include <string>

#include "engine/objects/Component.h"

// Counts sessions and active play time, and keeps the shortest and the longest time in which a level was won. The
// first one lives through all scenes.
class GameTimeRecord final : public Component {
 public:
  static constexpr char MinPlayTimeKey[] = "MinPlayTimeKey";
  static constexpr char MaxPlayTimeKey[] = "MaxPlayTimeKey";
  static constexpr float IdleMaxTimeDuration = 30;

  static inline Ref<GameTimeRecord> Instance;
  // The seconds of this process that lay within the idle limit after a touch.
  static inline int TimeSinceStart = 0;
  // What the two setters have last stored.
  static inline int MinPlayTimeValue = 0;
  static inline int MaxPlayTimeValue = 0;

  static int TimeInMin() { return TimeSinceStart / 60; }
  // The starts in a row that each came within a day of the one before.
  static int sessionCount();
  static void SetSessionCount(int count);
  // "12/31/2026 23:59:59".
  static std::string LastOpenTime();
  static void SetLastOpenTime(const std::string& time);

  // In seconds; 0 is "none yet". The setters keep a time only when it is a record.
  static int GetUserMinLevelPlayedTime();
  static int GetUserMaxLevelPlayedTime();
  static void SetUserMinLevelPlayedTime(int seconds);
  static void SetUserMaxLevelPlayedTime(int seconds);

  bool IsPlayTimeCountAllowed() const { return isClick; }

  void OnCreated() override;
  void OnStart() override;
  void OnUpdate() override;
  void OnPause(bool paused) override;
  void OnQuit() override { StopAll(); }

 private:
  static void CountSession();
  Routine CountPlayTime();

  bool isClick = false;
  float IdleTimer = 0;
};
