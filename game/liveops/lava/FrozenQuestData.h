#pragma once

#include <vector>

#include "engine/draw/Curve.h"
#include "engine/math/Vec.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/shell/helpers/ItemAmountPair.h"

// The lava quest's numbers.
struct FrozenQuestData {
  static void Describe(Description<FrozenQuestData>& type);

  // The grand prize; a served sheet wins over the built-in one.
  int _totalRewardCoins() const;
  ItemAmountPair GetReward() const { return {RewardableItemEnum::Coin, _totalRewardCoins()}; }
  // The players who still stand after so many wins: at least the player. One seed always gives the same numbers.
  int GetTotalPlayersLeft(int randomSeed, int streak) const;

  int totalLevelStreakToCompleteForWin = 7;
  int totalNumberOfPlayersThatCanJoin = 100;
  // The least and the most that chance adds at a checkpoint.
  Vec2 playersToAdd;
  int minimumPlayTimeRequiredInMinutes = 20;
  int totalRewardCoins = 10'000;
  // The share of the field that stands, over the climb from 0 to 1.
  std::vector<Curve> levelPlayersLeftCurves;
};
