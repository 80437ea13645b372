#pragma once

#include <string>

#include "engine/objects/Component.h"

// Counts sessions and the time that the player really plays. It also keeps the shortest and the longest time in which
// the player has won a level. The first instance lives through all scenes.
class GameTimeRecord final : public Component {
 public:
  static constexpr char MinPlayTimeKey[] = "MinPlayTimeKey";
  static constexpr char MaxPlayTimeKey[] = "MaxPlayTimeKey";
  static constexpr float IdleMaxTimeDuration = 30;

  static inline Ref<GameTimeRecord> Instance;
  // How many seconds the player has really played since the process started. A second counts if the last touch was less
  // than 30 seconds ago.
  static inline int TimeSinceStart = 0;
  // Copies of the stored shortest and longest time. SetUserMinLevelPlayedTime and SetUserMaxLevelPlayedTime update
  // them.
  static inline int MinPlayTimeValue = 0;
  static inline int MaxPlayTimeValue = 0;

  static int TimeInMin() { return TimeSinceStart / 60; }
  // Returns how many times in a row the game was started with less than a day between two starts. After a longer break,
  // the count begins again at 1.
  static int sessionCount();
  static void SetSessionCount(int count);
  // Returns the time of the last start, for example "12/31/2026 23:59:59".
  static std::string LastOpenTime();
  static void SetLastOpenTime(const std::string& time);

  // These four return or set the shortest and the longest time of a won level, in seconds. 0 means that there is none
  // yet. The setters ignore a time that is no new record.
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
