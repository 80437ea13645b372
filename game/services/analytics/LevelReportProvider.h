/*
 * Declares the implementation of LevelReportPort, through which the level's code reports without
 * knowing the analytics classes. The object holds no fields: what the entries collect is kept in
 * static records, so it outlives this object. The getters read those records, which is why the
 * order of reading, clearing and starting a new level matters.
 */
#pragma once

#include "game/ports/LevelReportPort.h"

// Passes the reports about a level on to the events, the level's balance and the play data.
class LevelReportProvider final : public Tracked, public LevelReportPort {
 public:
  // Nothing else needs to be set up, because the records behind the methods are static.
  LevelReportProvider() { Provide(this); }

  void FirstAttempLevelEvent(const EventParameters& parameters) override;
  void WinEvent(const EventParameters& parameters) override;
  void FailEvent(const EventParameters& parameters) override;
  void CurrencyBalanceEvent(const EventParameters& parameters) override;
  void LogEvent_LevelEntry(int level) override;
  void LogEvent_LevelWin(int level, int movesLeft) override;
  void LogEvent_LevelFail(int level) override;
  void LogEvent_SpecificLevelWin(int level) override;
  void TakenExtraChance(ExtraChanceKind kind) override;
  EventParameters GetExtraChanceData(bool isWin) override;
  EventParameters GetInAppData() override;
  // Call this after GetExtraChanceData and GetInAppData, because it empties the records that they
  // read.
  void ClearExtraChancesAndPurchases() override;
  std::optional<EventParameters> GetDocDataToWrite() override;
  void ResetLevelBalance() override;
  void SaveCurrentLevelStructure() override;
  void InitLevelStructureOf(int level) override;
  // Takes one booster per call. A player who starts with two boosters needs two calls.
  void AddEntryForPreGameBoosters(Match3BoosterType booster) override;
  void AddEntryForInfPreGameBoosters(Match3BoosterType booster, std::string_view timeLeft) override;
  void AddEntryForInGameBoosters(int Mallet, int MagicWand, int MultiRocket, int TNT) override;
  void AddEntryForCoinsWon(int coins) override;
  void AddEntryForStarsWon(int stars) override;
  void AddEntryForLives(int lives) override;
  void AddEntryForUnlimitedLives(std::string_view timeLeft) override;
  // This and AddEntryForQuit also save the level structure, so the caller needn't call
  // SaveCurrentLevelStructure afterwards.
  void AddEntryForLevelFail() override;
  void AddEntryForPendingGoals(const std::vector<std::pair<std::string, int>>& collected) override;
  void AddEntryForSecondChance() override;
  void AddEntryForQuit() override;
  void AddEntryForInAppClickInGameplay(std::string_view offer) override;
  void AddEntryForInAppBuyInGameplay(std::string_view offer) override;
  void AddEntryForAdReward(WatchAdTypes placement, const std::vector<ItemAmountPair>& rewards) override;
  void AddEntryForMovesLeftAfterLevelCompleted(int moves) override;
  int GetLevelFailCount() const override;
  void WritePlayData() override;
};
