#pragma once

#include <vector>

#include "engine/draw/Curve.h"
#include "engine/math/Vec.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/shell/helpers/ItemAmountPair.h"

// The lava quest's numbers. They are set in content/templates/lava/rules.json.
struct FrozenQuestData {
  static void Describe(Description<FrozenQuestData>& type);

  // Returns the grand prize, which all winners share. An amount from the content server replaces the built-in one.
  int _totalRewardCoins() const;
  ItemAmountPair GetReward() const { return {RewardableItemEnum::Coin, _totalRewardCoins()}; }
  // Returns how many players are left after `streak` wins, at least 1. Always returns the same numbers for the same
  // seed.
  int GetTotalPlayersLeft(int randomSeed, int streak) const;

  int totalLevelStreakToCompleteForWin = 7;
  int totalNumberOfPlayersThatCanJoin = 100;
  // The minimum and the maximum of the random number of players that is added to the curve's value at each checkpoint.
  Vec2 playersToAdd;
  int minimumPlayTimeRequiredInMinutes = 20;
  int totalRewardCoins = 10'000;
  // The share of the players who are left, from the start of the climb (0) to its top (1). The seed chooses one of
  // these curves.
  std::vector<Curve> levelPlayersLeftCurves;
};
