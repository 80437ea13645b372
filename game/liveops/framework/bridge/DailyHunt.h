#pragma once

#include "engine/objects/Event.h"
#include "engine/time/DateTime.h"
#include "game/liveops/framework/bridge/MyHuntDatas.h"

enum class DropItemType;
struct ItemAmountPair;

// Counts the one kind of feat that today's hunt asks for. It is pending until the next win, also through a loss, but
// not past midnight. Whatever reads or counts first brings the stored day up to date.
class DailyHunt {
 public:
  static constexpr char kEventName[] = "DailyHuntEvent";
  // Another day has begun, or the gift was taken.
  static inline Event<> OnChanged;

  // Monday is 0.
  static int CurrentDay();
  static const HuntData& TodaysHunt();
  static DailyHuntEnum TodaysKind() { return TodaysHunt().huntType; }
  static int TodaysTarget();
  static std::vector<ItemAmountPair> TodaysRewards();
  // What is stored; Share is the same from 0 to 1.
  static int Progress();
  static float Share();
  static bool IsGiftCollected();
  static void MarkGiftCollected();
  // Of this week's days.
  static bool WasPaidOn(int day);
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
