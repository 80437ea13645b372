#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ordered.h"
#include "engine/time/DateTime.h"

// Counts the days on which the player has played, and the sessions of each day. Reports each screen when it opens, and
// a summary when the session ends.
class UserSessionEvents final : public Component {
 public:
  static constexpr char InstallDateKey[] = "InstallDate";
  static constexpr char LastDateOfPlayKey[] = "LastDateOfPlay";
  static constexpr char DayKey[] = "Day";
  static constexpr char SessionNoKey[] = "SessionNumber";
  static constexpr char LastSessionTimeKey[] = "LastSessionTime";

  static inline Ref<UserSessionEvents> instance;
  static int UniqueTaskNo();

  void LogScreen(std::string_view screenName);
  // `adType` is "rewarded", "interstitial" or "banner". A full-screen ad pauses the game. That pause is removed from
  // the session's list of pauses.
  void IncrementAdCount(std::string_view adType);
  void LogInAppView() { ++inAppViews; }
  void LogInAppPurchase() { ++inAppPurchases; }
  void SetLastTask(std::string task) { lastTask = std::move(task); }
  void SetLastLevel(std::string level) { lastLevel = std::move(level); }

  void OnCreated() override;
  void OnStart() override;
  void OnPause(bool paused) override;
  void OnQuit() override { EndSession(); }

  // True once the device's clock was found to be wrong. From then on nothing is reported, but counting goes on.
  bool StopEvent = false;
  // For example "D3_S2": the second session on the third day of play.
  std::string sessionUniqueId;

 private:
  void TrackDayAndSession();
  void StartSession();
  void PauseSession();
  void RemoveLastPauseSession();
  void EndSession();
  void FireScreenEvent(std::string_view ScreenName) const;
  void FireEvent(TimeSpan sessionDuration) const;

  DateTime sessionStartTime;
  OrderedMap<std::string, int> sessionScreenLog;
  std::vector<std::string> sessionPauseLog;
  int rewardWatchCount = 0;
  int interstitialShowCount = 0;
  int bannerAdCount = 0;
  int inAppViews = 0;
  int inAppPurchases = 0;
  int SessionStartLevel = 0;
  std::optional<int> SessionStartQuest;
  std::string lastTask = "Task 0";
  std::string lastLevel = "Level 0";
  std::string LastScreen = "Session Start";
};
