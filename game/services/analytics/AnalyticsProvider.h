/*
 * Implements AnalyticsPort, so that code which knows just the port can reach the analytics
 * classes. The methods return nothing, so a caller can't tell whether a report was dropped.
 */
#pragma once

#include "game/ports/AnalyticsPort.h"

// Passes reports of lower layers, which can't include this folder, on to the classes here.
class AnalyticsProvider final : public Tracked, public AnalyticsPort {
 public:
  // Registers the object with Provide and starts the session's components if UserSessionEvents has
  // no instance yet.
  AnalyticsProvider();

  void StopCapturingExceptions() override;
  void SetCrashKey(std::string_view key, std::string_view value) override;
  void CrashnlyticException(std::string_view message) override;
  void AddAreaEntry(const BalanceChange& entry) override;
  void AddLevelBalanceEntry(const BalanceChange& entry) override;
  void LevelIssueEvent(const EventParameters& parameters) override;
  void DownloadEvent(const EventParameters& parameters) override;
  void LogScreen(std::string_view screen) override;
  void ProgressionEvent(std::string_view status, int level) override;
  void OnLogRatingStarEvent(int stars) override;
  void CollectTargetEvent(std::string_view event, int level, std::string_view target,
                          const std::vector<ItemAmountPair>& rewards) override;
};
