#pragma once

#include <cstdint>

#include "engine/objects/Enum.h"
#include "game/board/core/kinds/DropItemType.h"

// The free track, and the two that are bought.
NAMED_ENUM(FortuneType, HenryFortune, CoinFortune, BoosterFortune);

// Green candies towards a ladder of levels. Each is stored at once, so it counts in a lost level too.
class HenryFortune {
 public:
  static constexpr char HenryFortuneFirstTimeOpen[] = "HenryFortuneFirstTimeOpen";
  static constexpr char HenryFortuneOpenedAt[] = "HenryFortuneOpenedAt";
  static constexpr char HenryFortuneCurrentProgress[] = "HenryFortuneCurrentProgress";
  static constexpr char HenryFortuneCurrentLevelProgress[] = "HenryFortuneCurrentLevelProgress";
  static constexpr char CoinFortunePurchased[] = "CoinFortunePurchased";
  static constexpr char BoosterFortunePurchased[] = "BoosterFortunePurchased";
  static constexpr char CoinFortuneLastClaimed[] = "CoinFortuneLastClaimed";
  static constexpr char BoosterFortuneLastClaimed[] = "BoosterFortuneLastClaimed";

  static bool IsEventActive();
  static DropItemType GetTargetType() { return DropItemType::GreenColor; }
  // True once in each run of the event.
  static bool FirstTimeOpen();
  static bool IsAlreadyFirstTimeOpened();
  // When that was, in ticks; 0 when it was not.
  static int64_t OpenedAt();
  static int GetLevel();
  static int GetScore();
  // The next one begins with no candy.
  static void IncreaseLevel();
  static void ResetEvent();

  static bool IsFortunePurchased(FortuneType fortuneType);
  static void FortunePurchased(FortuneType fortuneType);
  static int GetLastClaimedLevel(FortuneType fortuneType);
  static void SetLastClaimedLevel(FortuneType fortuneType);
  // On a bought track.
  static bool IsAnyRewardClaimPending();
  static FortuneType GetRewardClaimPendingType();
  // The target is that of the present level; past the last one it is 0, and nothing is to be had.
  static bool CanCollectAnyReward(int currentTarget) { return currentTarget > 0 && GetScore() >= currentTarget; }

  void IncreaseScore(DropItemType dropItem);
  // In this level.
  int GetCurrentScore() const { return currentScore; }
  void ResetCurrentScroe() { currentScore = 0; }

  // The score that the fortune's screens have shown last.
  int lastStoredAmount = 0;

 private:
  static bool IsClaimPending(FortuneType fortuneType);

  int currentScore = 0;
};

namespace StaticChefFortuneKeyVariables {

inline constexpr char ChefFortuneCapCounter[] = "ChefFortuneCapCounter";
inline constexpr char ChefFortuneChestCounter[] = "ChefFortuneCurrentChestCounter";

void ResetEventData();
int GetCapCount();
void SetCapCounter(int value);
int GetChestCounter();
void IncreaseChestCounter();

}  // namespace StaticChefFortuneKeyVariables
