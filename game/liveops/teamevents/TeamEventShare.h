#pragma once

#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"

// Returns what one member gets of a reward for the whole team. This is always a fiftieth, however many members the team
// has.
inline std::vector<ItemAmountPair> TeamEventShare(std::vector<ItemAmountPair> teamReward) {
  constexpr int kShares = 50;
  for (ItemAmountPair& item : teamReward) item.amount /= kShares;
  return teamReward;
}
