#pragma once

#include "engine/objects/Event.h"
#include "engine/time/DateTime.h"
#include "game/liveops/framework/bridge/MyHuntDatas.h"

enum class DropItemType;
struct ItemAmountPair;

// The daily hunt gives the player one task a day, such as "Launch 20 propellers". What the player does is pending until
// the next won level, and is stored then. Pending progress survives a lost level, but not midnight.
// The first call that reads or changes the progress on a new day begins the hunt of that day.
class DailyHunt {
 public:
  static constexpr char kEventName[] = "DailyHuntEvent";
  // Raised when another hunt may have begun (on a new day, or with a corrected clock), and when the gift was claimed.
  static inline Event<> OnChanged;

  // Returns the weekday of the present hunt. Monday is 0.
  static int CurrentDay();
  static const HuntData& TodaysHunt();
  static DailyHuntEnum TodaysKind() { return TodaysHunt().huntType; }
  static int TodaysTarget();
  static std::vector<ItemAmountPair> TodaysRewards();
  // Progress returns the stored progress. Share returns it as a part of the target, from 0 to 1.
  static int Progress();
  static float Share();
  static bool IsGiftCollected();
  static void MarkGiftCollected();
  // Whether the hunt of this day of the present week was paid. Monday is 0.
  static bool WasPaidOn(int day);
  static bool CanCollectReward();
  static void ResetDailyHuntProgress();

  // Counts bombs, multi-colour candies or propellers. A propeller counts twice while the double-propeller booster is
  // active.
  void IncreaseDailyHuntProgress(DropItemType boosterType, int valueToIncrease);
  void IncreaseDailyHuntProgress(DailyHuntEnum huntType, int valueToIncrease);
  void CollectScore();
  void ResetCollectedScore() { ScoreAmount = 0; }
  int GetScoreAmount() const;

 private:
  int ScoreAmount = 0;
  DateTime dayOfScore;
};
