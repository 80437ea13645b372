#pragma once

#include <vector>

#include "engine/time/DateTime.h"
#include "game/shell/helpers/ItemAmountPair.h"

// The reward of one day. If it has several items, the calendar shows a gift box.
struct DailyRewardMultiple {
  static void Describe(Description<DailyRewardMultiple>& type);

  std::vector<ItemAmountPair> Items;
};

// The rewards of the calendar, from day 1 on.
struct DailyRewardData {
  static void Describe(Description<DailyRewardData>& type);

  // Returns the calendar from the content server, or the built-in one if the server has sent none.
  static DailyRewardData Current();

  int RewardCount() const { return int(RewardDatas.size()); }
  // Returns the reward of a day, which is counted from 0. The day after the last one pays `m_lastDayReward`.
  const std::vector<ItemAmountPair>& Item(int index) const {
    return index < RewardCount() ? RewardDatas[size_t(index)].Items : m_lastDayReward;
  }
  void SetData(std::vector<DailyRewardMultiple> list) { RewardDatas = std::move(list); }

  std::vector<DailyRewardMultiple> RewardDatas;
  std::vector<ItemAmountPair> m_lastDayReward;
};

namespace DailyRewardClaimHandler {

bool IsClaimAvailable();
// Whether today's gift can be claimed, and the player has reached the level at which the calendar opens.
bool IsWaiting();
// Returns which day of the calendar it is, counted from 0.
int Day();
// Returns the date on which the calendar has last moved on. Just after midnight this is still yesterday.
DateTime Date();
// Stores that the gift of `date` is claimed. The caller pays it.
void NoteClaimed(DateTime date, const std::vector<ItemAmountPair>& gift);

}  // namespace DailyRewardClaimHandler
