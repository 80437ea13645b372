#pragma once

#include <cstdint>

#include "engine/objects/Enum.h"
#include "game/board/core/kinds/DropItemType.h"

// HenryFortune is the free track. The other two must be bought.
NAMED_ENUM(FortuneType, HenryFortune, CoinFortune, BoosterFortune);

// In this event the player gathers green candies and opens one chest after the other. GetLevel returns the number of
// opened chests. Each candy is stored at once, so it counts even if the player then loses the level on the board.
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
  // Notes that the player has opened the event. Returns true only for the first time in a run of the event. Destroying
  // a piece while the event doesn't run deletes the note.
  static bool FirstTimeOpen();
  static bool IsAlreadyFirstTimeOpened();
  // Returns when the player first opened the present run, in ticks. 0 if they haven't opened it.
  static int64_t OpenedAt();
  static int GetLevel();
  static int GetScore();
  // Goes on to the next chest, for which the player has no candies yet.
  static void IncreaseLevel();
  static void ResetEvent();

  static bool IsFortunePurchased(FortuneType fortuneType);
  static void FortunePurchased(FortuneType fortuneType);
  static int GetLastClaimedLevel(FortuneType fortuneType);
  static void SetLastClaimedLevel(FortuneType fortuneType);
  // True if a bought track has chests to claim.
  static bool IsAnyRewardClaimPending();
  static FortuneType GetRewardClaimPendingType();
  // `currentTarget` is the number of candies for the next chest. It is 0 when all chests are open, and then there is
  // nothing to claim.
  static bool CanCollectAnyReward(int currentTarget) { return currentTarget > 0 && GetScore() >= currentTarget; }

  void IncreaseScore(DropItemType dropItem);
  // Returns how many candies the player has gathered in the running level on the board.
  int GetCurrentScore() const { return currentScore; }
  void ResetCurrentScroe() { currentScore = 0; }

  // The number of candies that the event's window has shown last. The window counts up from there.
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
