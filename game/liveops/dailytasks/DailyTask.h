#pragma once

enum class DailyTaskType;
enum class DropItemType;
enum class Match3BoosterType;

// Turns what the player does into progress of the daily tasks.
class DailyTask {
 public:
  void IncreaseScore(DropItemType dropItemType);
  void IncreaseScore(Match3BoosterType type);
  // Counts a won level. `isWinStreakContined` is true if the player has won it at the first try.
  void IncreaseScore(bool isWinStreakContined);
  void IncreaseScore(DailyTaskType taskType, int scoreToIncrease);

 private:
  static constexpr int kWinsOfARun = 5;

  int levelWinInSequnce = 0;
};
