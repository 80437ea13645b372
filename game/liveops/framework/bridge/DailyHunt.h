#pragma once

#include "engine/time/DateTime.h"
#include "game/liveops/framework/bridge/MyHuntDatas.h"

enum class DropItemType;

// Counts the one kind of feat that today's hunt asks for. It is pending until the next win, also through a loss, but
// not past midnight.
class DailyHunt {
 public:
  // Monday is 0.
  static int CurrentDay();
  static DailyHuntEnum TodaysKind();
  static bool CanCollectReward();
  static void ResetDailyHuntProgress();

  // For bombs, multi-colour candies and propellers, which count twice with the double-propeller booster.
  void IncreaseDailyHuntProgress(DropItemType boosterType, int valueToIncrease);
  void IncreaseDailyHuntProgress(DailyHuntEnum huntType, int valueToIncrease);
  void CollectScore();
  void ResetCollectedScore() { ScoreAmount = 0; }
  int GetScoreAmount() const;

 private:
  int ScoreAmount = 0;
  DateTime dayOfScore;
};
