#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "game/ports/EventParameters.h"
#include "game/ports/Port.h"

// What one change of the wallet has earned or cost; all counts are positive.
struct BalanceChange {
  int usedCoins = 0;
  int collectedCoins = 0;
  int usedStars = 0;
  int collectedStars = 0;
  // The name of a Match3BoosterType, or empty.
  std::string boosterId;
  int usedBoosterCount = 0;
  int collectedBoosterCount = 0;

  bool operator==(const BalanceChange&) const = default;
};

struct ItemAmountPair;

// Events and crash reports.
class AnalyticsPort : public Port<AnalyticsPort> {
 public:
  virtual void StopCapturingExceptions() {}

  virtual void SetCrashKey(std::string_view /*key*/, std::string_view /*value*/) {}
  // Add to the play data of the current area, and to the balance of the current level, and save them.
  virtual void AddAreaEntry(const BalanceChange& /*entry*/) {}
  virtual void AddLevelBalanceEntry(const BalanceChange& /*entry*/) {}

  virtual void LevelIssueEvent(const EventParameters& /*parameters*/) {}
  virtual void LogScreen(std::string_view /*screen*/) {}
  virtual void ProgressionEvent(std::string_view /*status*/, int /*level*/) {}
  virtual void CrashnlyticException(std::string_view /*message*/) {}
  // The event "Download", with its parameters in their order.
  virtual void DownloadEvent(const EventParameters& /*parameters*/) {}

  virtual void OnLogRatingStarEvent(int /*stars*/) {}
  // The game event for a reward that is claimed.
  virtual void CollectTargetEvent(std::string_view /*event*/, int /*level*/, std::string_view /*target*/,
                                  const std::vector<ItemAmountPair>& /*rewards*/) {}
};
