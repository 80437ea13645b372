#pragma once

#include <vector>

#include "engine/time/DateTime.h"
#include "game/shell/helpers/ItemAmountPair.h"

// One day. More than one item make a gift.
struct DailyRewardMultiple {
  static void Describe(Description<DailyRewardMultiple>& type);

  std::vector<ItemAmountPair> Items;
};

// The calendar, from day 1.
struct DailyRewardData {
  static void Describe(Description<DailyRewardData>& type);

  // As an author, or the server, has it now.
  static DailyRewardData Current();

  int RewardCount() const { return int(RewardDatas.size()); }
  // Past the end it is the last day's chest.
  const std::vector<ItemAmountPair>& Item(int index) const {
    return index < RewardCount() ? RewardDatas[size_t(index)].Items : m_lastDayReward;
  }
  void SetData(std::vector<DailyRewardMultiple> list) { RewardDatas = std::move(list); }

  std::vector<DailyRewardMultiple> RewardDatas;
  std::vector<ItemAmountPair> m_lastDayReward;
};

namespace DailyRewardClaimHandler {

bool IsClaimAvailable();
// Whether the gift can be claimed, and the player is far enough to collect it.
bool IsWaiting();
// Counted from 0.
int Day();
// The date of that day. Past midnight it may still be the last one's.
DateTime Date();
// Stores the claim of that date's gift; whoever calls pays.
void NoteClaimed(DateTime date, const std::vector<ItemAmountPair>& gift);

}  // namespace DailyRewardClaimHandler
