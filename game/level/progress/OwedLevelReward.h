#pragma once

#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"

// What a won level has earned, from the moment its win is saved until the success popup pays it. If the game is closed
// in between, the next start pays. All that one frame stores is one transaction, so nothing is lost or paid twice.
namespace OwedLevelReward {

// In the frame that commits the level. A later call replaces the amounts.
void Owe(int stars, int coins);
// In the frame in which the caller pays it himself.
void Settle();
void Pay();
// What Pay has paid, for whoever tells the player; or whether there is any, or will be.
std::vector<ItemAmountPair> TakeUntold();
bool IsUntold();

}  // namespace OwedLevelReward
