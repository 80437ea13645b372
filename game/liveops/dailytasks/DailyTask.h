#pragma once

enum class DailyTaskType;
enum class DropItemType;
enum class Match3BoosterType;

// Turns what happens in a level into counts of the daily tasks.
class DailyTask {
 public:
  void IncreaseScore(DropItemType dropItemType);
  void IncreaseScore(Match3BoosterType type);
  // A won level; true when it was the first try.
  void IncreaseScore(bool isWinStreakContined);
  void IncreaseScore(DailyTaskType taskType, int scoreToIncrease);

 private:
  static constexpr int kWinsOfARun = 5;

  int levelWinInSequnce = 0;
};
