#pragma once

#include <vector>

#include "game/core/services/InjectedBaseManager.h"
#include "game/level/progress/LevelResults.h"

class DataManager;
class GameConfigManager;
class MyCandyLevelMaster;
class MyMockScoreManager;

// Keeps the latest results and the number of tries since the last win, and tells how well the player does. Stores every
// change at once.
class MyMatch3LevelResultTracker final : public InjectedBaseManager<MyMatch3LevelResultTracker> {
 public:
  // The oldest result comes first.
  using Results = std::vector<match3LevelResultData>;

  static constexpr int MaximumResultCount = 10;
  static inline Ref<MyMatch3LevelResultTracker> Instance;

  static void Describe(Description<MyMatch3LevelResultTracker>& type);
  static int GetWinStreak(const Results& list);
  // Returns how many levels in a row were not won. Levels that the player has left count too.
  static int GetLoseStreak(const Results& list);
  static Match3LevelResultType GetPlayPerformance(const Results& list);

  // Adds a result for the level on the board.
  void OnMatch3LevelEnd(LevelResultType resultType, int remainingMove, int totalMove);
  void Add(const match3LevelResultData& result);
  void Increase_TryCount();
  void Reset_TryCount();
  void RegisterLevelWinTime();
  void Register_RandomMode();
  // Players who have won all levels play random ones. When new levels have arrived for them, this sets their tries to
  // 0.
  void CheckMaxLevelRandomModeUpdate();

  bool HasResultOfThisSession() const { return Session_Index > 0; }
  int Get_TryCount() const { return TotalTryCount; }
  int Get_LastWinTime() const { return LastWinTime; }
  const Results& GetAllResults() const { return allResults; }
  // Returns how often the player has lost this level. Leaving it doesn't count.
  int GetLevelFailCount(int Level) const;
  Match3LevelResultType GetPlayPerformanceConclusion(bool /*sessionBased*/) const {
    return GetPlayPerformance(allResults);
  }

  bool IsEasyModeAvailable() const;
  bool IsHardModeAvailable() const { return false; }
  // Returns the latest wins minus the latest losses. Newer results weigh more.
  int GetHardnessFactor() const;

  // These two are for developers. They change the stored results so that the next boards become easier or harder.
  void SetEasy_Mode(int time);
  void SetHard_Mode();

  void OnCreated() override { Instance = this; }
  bool IsUseAssetLoader() const override { return false; }
  bool CanInitialize() override;
  Routine InitializeManager() override;
  void LoadData() override;
  void SaveData(bool isImmediate) override;
  void OnRecordsReplaced() override { LoadData(); }

  // Whether a character has already commented on the latest result. Every level that ends sets this to false.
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
