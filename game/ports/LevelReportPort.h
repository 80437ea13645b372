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

// Reports a level to the analytics: single events, and the play data that is collected during the level.
class LevelReportPort : public Port<LevelReportPort> {
 public:
  virtual void FirstAttempLevelEvent(const EventParameters& /*parameters*/) {}
  virtual void WinEvent(const EventParameters& /*parameters*/) {}
  virtual void FailEvent(const EventParameters& /*parameters*/) {}
  virtual void CurrencyBalanceEvent(const EventParameters& /*parameters*/) {}
  virtual void LogEvent_LevelFail(int /*level*/) {}
  virtual void LogEvent_SpecificLevelWin(int /*level*/) {}

  // These four are about the extra chances and the purchases with real money in the running level. An extra chance
  // means more moves after the last one. The last function forgets both.
  virtual void TakenExtraChance(ExtraChanceKind /*kind*/) {}
  virtual EventParameters GetExtraChanceData(bool /*isWin*/) { return {}; }
  virtual EventParameters GetInAppData() { return {}; }
  virtual void ClearExtraChancesAndPurchases() {}
  // Returns the coins and boosters that the player has earned and spent since the last won level, and the balances now.
  // nullopt only if nobody provides this port.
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
  // Hands over the collected play data: won levels, watched ads and prizes of events. At present nothing receives it,
  // so this only makes room for new data.
  virtual void WritePlayData() {}

  virtual void LogEvent_LevelEntry(int /*level*/) {}
  virtual void LogEvent_LevelWin(int /*level*/, int /*movesLeft*/) {}
  virtual void AddEntryForMovesLeftAfterLevelCompleted(int /*moves*/) {}
};
