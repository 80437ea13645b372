#pragma once

#include <vector>

#include "game/liveops/passes/SeasonPassCoinsChest.h"

// What the player can claim in one pass: the rewards of its steps, and the coin chest. `pass` must already be set to
// the right period; see SeasonPassData::SetPeriodOf. `pass` and `player` must outlive this object.
class SeasonPassClaims {
 public:
  SeasonPassClaims(const SeasonPassData& pass, int keys, SeasonPassPlayerData& player);

  bool IsAny(bool withInitialReward = true) const;
  // Returns the numbers of the steps with a reward to claim, in order. 0 is the initial step, which needs no key.
  std::vector<int> Steps() const;
  // These two store all claims and return the items. The caller must add the items to the wallet. The second one is for
  // a period that has ended. It always includes the chest, and notes how many coins the chest has paid.
  SeasonPassRewardCollection ClaimAll(bool withChest);
  SeasonPassRewardCollection ClaimAllOfEndedPeriod();
  // Like ClaimAll, but also adds the items to the wallet.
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
