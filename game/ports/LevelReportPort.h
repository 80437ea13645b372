#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "game/ports/EventParameters.h"
#include "game/ports/Port.h"

enum class Match3BoosterType;
enum class WatchAdTypes;
struct ItemAmountPair;

enum class ExtraChanceKind { Coin, Ad, Purchase };

// The analytics of one level: the events at its end, and the play data that is kept of it.
class LevelReportPort : public Port<LevelReportPort> {
 public:
  virtual void FirstAttempLevelEvent(const EventParameters& /*parameters*/) {}
  virtual void WinEvent(const EventParameters& /*parameters*/) {}
  virtual void FailEvent(const EventParameters& /*parameters*/) {}
  virtual void CurrencyBalanceEvent(const EventParameters& /*parameters*/) {}
  virtual void LogEvent_LevelFail(int /*level*/) {}
  virtual void LogEvent_SpecificLevelWin(int /*level*/) {}

  // What was taken and bought during the level; the last forgets both.
  virtual void TakenExtraChance(ExtraChanceKind /*kind*/) {}
  virtual EventParameters GetExtraChanceData(bool /*isWin*/) { return {}; }
  virtual EventParameters GetInAppData() { return {}; }
  virtual void ClearExtraChancesAndPurchases() {}
  // The level's balance of coins and boosters; none when there is nothing to send.
  virtual std::optional<EventParameters> GetDocDataToWrite() { return std::nullopt; }
  virtual void ResetLevelBalance() {}

  virtual void SaveCurrentLevelStructure() {}
  virtual void InitLevelStructureOf(int /*level*/) {}
  virtual void AddEntryForPreGameBoosters(Match3BoosterType /*booster*/) {}
  virtual void AddEntryForInfPreGameBoosters(Match3BoosterType /*booster*/, std::string_view /*timeLeft*/) {}
  virtual void AddEntryForInGameBoosters(int /*Mallet*/, int /*MagicWand*/, int /*MultiRocket*/, int /*TNT*/) {}
  virtual void AddEntryForCoinsWon(int /*coins*/) {}
  virtual void AddEntryForStarsWon(int /*stars*/) {}
  virtual void AddEntryForLives(int /*lives*/) {}
  virtual void AddEntryForUnlimitedLives(std::string_view /*timeLeft*/) {}
  virtual void AddEntryForLevelFail() {}
  virtual void AddEntryForPendingGoals(const std::vector<std::pair<std::string, int>>& /*collected*/) {}
  virtual void AddEntryForSecondChance() {}
  virtual void AddEntryForQuit() {}
  virtual void AddEntryForInAppClickInGameplay(std::string_view /*offer*/) {}
  virtual void AddEntryForInAppBuyInGameplay(std::string_view /*offer*/) {}
  virtual void AddEntryForAdReward(WatchAdTypes /*placement*/, const std::vector<ItemAmountPair>& /*rewards*/) {}
  virtual int GetLevelFailCount() const { return 0; }
  // Hands the level's play data, the watched ads and the events' rewards to the cloud.
  virtual void WritePlayData() {}

  virtual void LogEvent_LevelEntry(int /*level*/) {}
  virtual void LogEvent_LevelWin(int /*level*/, int /*movesLeft*/) {}
  virtual void AddEntryForMovesLeftAfterLevelCompleted(int /*moves*/) {}
};
