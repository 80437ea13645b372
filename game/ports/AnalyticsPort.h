#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "game/ports/EventParameters.h"
#include "game/ports/Port.h"

// What one change of the wallet has added ("collected") and spent ("used"). No number is negative.
struct BalanceChange {
  int usedCoins = 0;
  int collectedCoins = 0;
  int usedStars = 0;
  int collectedStars = 0;
  // The name of a Match3BoosterType. Empty if no booster has changed.
  std::string boosterId;
  int usedBoosterCount = 0;
  int collectedBoosterCount = 0;

  bool operator==(const BalanceChange&) const = default;
};

struct ItemAmountPair;

// Sends analytics events and crash reports.
class AnalyticsPort : public Port<AnalyticsPort> {
 public:
  virtual void StopCapturingExceptions() {}

  virtual void SetCrashKey(std::string_view /*key*/, std::string_view /*value*/) {}
  // These two add a change to what is reported about the current area, and about the time since the last won level.
  // They store it at once.
  virtual void AddAreaEntry(const BalanceChange& /*entry*/) {}
  virtual void AddLevelBalanceEntry(const BalanceChange& /*entry*/) {}

  virtual void LevelIssueEvent(const EventParameters& /*parameters*/) {}
  virtual void LogScreen(std::string_view /*screen*/) {}
  virtual void ProgressionEvent(std::string_view /*status*/, int /*level*/) {}
  virtual void CrashnlyticException(std::string_view /*message*/) {}
  // Reports what happens in the download popups, as the event "Download".
  virtual void DownloadEvent(const EventParameters& /*parameters*/) {}

  virtual void OnLogRatingStarEvent(int /*stars*/) {}
  // Reports that the player has claimed rewards. `event` is the name of the analytics event.
  virtual void CollectTargetEvent(std::string_view /*event*/, int /*level*/, std::string_view /*target*/,
                                  const std::vector<ItemAmountPair>& /*rewards*/) {}
};
