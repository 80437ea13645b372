#pragma once

#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"

// What one member gets of a reward for the whole team: a fiftieth, however many they are.
inline std::vector<ItemAmountPair> TeamEventShare(std::vector<ItemAmountPair> teamReward) {
  constexpr int kShares = 50;
  for (ItemAmountPair& item : teamReward) item.amount /= kShares;
  return teamReward;
}
