#pragma once

#include <vector>

#include "game/liveops/passes/SeasonPassCoinsChest.h"

// What a player could take from one pass now, in the period that the pass is set to. Both must outlive it.
class SeasonPassClaims {
 public:
  SeasonPassClaims(const SeasonPassData& pass, int keys, SeasonPassPlayerData& player);

  bool IsAny(bool withInitialReward = true) const;
  // The steps with a reward to take, in order. 0 is the one before the first key.
  std::vector<int> Steps() const;
  // Stores the claims and answers their items, which the caller credits.
  SeasonPassRewardCollection ClaimAll(bool withChest);
  SeasonPassRewardCollection ClaimAllOfEndedPeriod();
  // The first, credited.
  SeasonPassRewardCollection ClaimAndPayAll(bool withChest);

 private:
  struct Claim {
    const SeasonPassRewardTargetData* step;
    SeasonPassState track;
  };

  void AddIfOpen(const SeasonPassRewardTargetData& step, SeasonPassState track);

  const SeasonPassData& pass;
  SeasonPassPlayerData& player;
  SeasonPassCoinsChest chest;
  std::vector<Claim> open;
};
