/*
 * Chooses the reward that a chest gives next. A reward starts in `_waitingRewards` and, once
 * given, moves to `_givenUniqueRewards` if it is unique and to `_givenRewards` if not. PopReward
 * draws either a waiting reward or a repeat from `_givenRewards`. The big reward takes no part,
 * because the waiting list starts from GetAllRewards.
 */
#include "game/core/shelf/MysteryChestItemPool.h"

#include <algorithm>
#include <cmath>

#include "engine/time/Random.h"

namespace {

constexpr int kCertain = 100;

// Draws a reward by its weight. Returns the end of the list if all weights are 0.
BaseMysteryChest::Rewards::const_iterator Draw(const BaseMysteryChest::Rewards& rewards) {
  float total = 0;
  for (const MysteryChestRewardData& reward : rewards) total += reward.Probability;
  const float drawn = Random::Range(0.0f, total);
  float sum = 0;
  return std::ranges::find_if(rewards, [&](const MysteryChestRewardData& reward) {
    // Each reward owns the range from the sum before it up to, but not including, its own sum.
    // With the weights 1 and 3, a draw of 0.5 hits the first and a draw of 1 the second. A weight
    // of 0 leaves an empty range.
    const float before = std::exchange(sum, sum + reward.Probability);
    return before <= drawn && drawn < sum;
  });
}

}  // namespace

// `_waitingRewards` is filled from `_chest`, so the class must declare `_chest` first.
MysteryChestItemPool::MysteryChestItemPool(BaseMysteryChest chest)
    : _chest(std::move(chest)), _waitingRewards(_chest.GetAllRewards()) {}

MysteryChestItemPool::Reward MysteryChestItemPool::PopReward(I_PoolMultiplierFunction* poolMultiplierFunc) {
  if (!_waitingRewards.empty()) {
    const int chance = ChanceOfNew(poolMultiplierFunc);
    return Random::Range(0, kCertain) < chance ? FromWaitingPool() : FromGivenPool();
  }
  if (!_givenRewards.empty()) return FromGivenPool();
  if (_givenUniqueRewards.empty()) return std::nullopt;
  // Only when nothing else is left do the unique rewards wait again.
  _waitingRewards = std::exchange(_givenUniqueRewards, {});
  return FromWaitingPool();
}

int MysteryChestItemPool::ChanceOfNew(I_PoolMultiplierFunction* poolMultiplierFunc) const {
  const float multiplier =
      poolMultiplierFunc ? poolMultiplierFunc->GetValue(_chest.PoolMultiplier) : _chest.PoolMultiplier;
  if (_givenRewards.empty()) return kCertain;
  // With a multiplier of 12.5 and 3 given rewards, 37.5 is cut to 37 and the chance is 63, unless
  // `poolRatioLimit` is higher. Unique rewards aren't counted here.
  const float loss = std::trunc(multiplier * float(_givenRewards.size()));
  return std::isfinite(loss) ? int(std::clamp<float>(kCertain - loss, poolRatioLimit, kCertain)) : poolRatioLimit;
}

MysteryChestItemPool::Reward MysteryChestItemPool::FromWaitingPool() {
  const auto drawn = Draw(_waitingRewards);
  return drawn == _waitingRewards.end() ? Reward() : Give(drawn);
}

MysteryChestItemPool::Reward MysteryChestItemPool::FromGivenPool() const {
  const auto drawn = Draw(_givenRewards);
  return drawn == _givenRewards.end() ? Reward() : *drawn;
}

MysteryChestRewardData MysteryChestItemPool::Give(Rewards::const_iterator waiting) {
  // Copied first, because the erase makes the iterator invalid.
  MysteryChestRewardData reward = *waiting;
  _waitingRewards.erase(waiting);
  (reward.UniqueReward ? _givenUniqueRewards : _givenRewards).push_back(reward);
  return reward;
}

// Restores a pool from saved ids. An id that no waiting reward has is skipped, so a repeated id
// has no effect unless several rewards share it.
void MysteryChestItemPool::InitGivenRewards(const std::vector<int>& rewardIds) {
  for (const int id : rewardIds) {
    const auto waiting = std::ranges::find(_waitingRewards, id, &MysteryChestRewardData::RewardId);
    if (waiting != _waitingRewards.end()) Give(waiting);
  }
}

std::vector<int> MysteryChestItemPool::GetGivenRewardIds() const {
  std::vector<int> ids;
  // Lists the ordinary rewards before the unique ones, so the order in which they were given
  // across both lists is lost.
  for (const Rewards* const given : {&_givenRewards, &_givenUniqueRewards}) {
    for (const MysteryChestRewardData& reward : *given) ids.push_back(reward.RewardId);
  }
  return ids;
}
