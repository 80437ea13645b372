#pragma once

#include <vector>

#include "game/core/services/InjectedBaseManager.h"
#include "game/level/progress/LevelResults.h"

class DataManager;
class GameConfigManager;
class MyCandyLevelMaster;
class MyMockScoreManager;

// The last results, the starts since the last win, and what follows from them. Every change is saved at once.
class MyMatch3LevelResultTracker final : public InjectedBaseManager<MyMatch3LevelResultTracker> {
 public:
  // Oldest first.
  using Results = std::vector<match3LevelResultData>;

  static constexpr int MaximumResultCount = 10;
  static inline Ref<MyMatch3LevelResultTracker> Instance;

  static void Describe(Description<MyMatch3LevelResultTracker>& type);
  static int GetWinStreak(const Results& list);
  // Whatever is no win counts.
  static int GetLoseStreak(const Results& list);
  static Match3LevelResultType GetPlayPerformance(const Results& list);

  // Of the level on the board.
  void OnMatch3LevelEnd(LevelResultType resultType, int remainingMove, int totalMove);
  void Add(const match3LevelResultData& result);
  void Increase_TryCount();
  void Reset_TryCount();
  void RegisterLevelWinTime();
  void Register_RandomMode();
  // Once there are new levels for a player who has played random ones, his tries count from 0.
  void CheckMaxLevelRandomModeUpdate();

  bool HasResultOfThisSession() const { return Session_Index > 0; }
  int Get_TryCount() const { return TotalTryCount; }
  int Get_LastWinTime() const { return LastWinTime; }
  const Results& GetAllResults() const { return allResults; }
  // Quits do not count.
  int GetLevelFailCount(int Level) const;
  Match3LevelResultType GetPlayPerformanceConclusion(bool /*sessionBased*/) const {
    return GetPlayPerformance(allResults);
  }

  bool IsEasyModeAvailable() const;
  bool IsHardModeAvailable() const { return false; }
  // The latest wins less the latest losses, the newer the weightier.
  int GetHardnessFactor() const;

  // For developers.
  void SetEasy_Mode(int time);
  void SetHard_Mode();

  void OnCreated() override { Instance = this; }
  bool IsUseAssetLoader() const override { return false; }
  bool CanInitialize() override;
  Routine InitializeManager() override;
  void LoadData() override;
  void SaveData(bool isImmediate) override;
  void OnRecordsReplaced() override { LoadData(); }

  // A character has spoken of the latest result. Every end of a level clears it.
  bool ResultCommented = false;

 private:
  int MinimumTries() const;

  Ref<::DataManager> DataManager;
  Ref<MyMockScoreManager> ScoreManager;
  Ref<MyCandyLevelMaster> LevelMaster;
  Ref<GameConfigManager> _gameConfigManager;
  Results allResults;
  int Session_Index = 0;
  int TotalTryCount = 0;
  int LastWinTime = 0;
  bool IsRandomModeOn = false;
};
