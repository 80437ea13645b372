#pragma once

#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"

// One day. More than one item make a gift.
struct DailyRewardMultiple {
  static void Describe(Description<DailyRewardMultiple>& type);

  std::vector<ItemAmountPair> Items;
};

// The calendar, from day 1.
struct DailyRewardData {
  static void Describe(Description<DailyRewardData>& type);

  DailyRewardData() = default;
  explicit DailyRewardData(std::vector<DailyRewardMultiple> list) { SetData(std::move(list)); }

  int RewardCount() const { return int(RewardDatas.size()); }
  const std::vector<ItemAmountPair>& Item(int index) const { return RewardDatas.at(size_t(index)).Items; }
  void SetData(std::vector<DailyRewardMultiple> list) { RewardDatas = std::move(list); }

  std::vector<DailyRewardMultiple> RewardDatas;
};

namespace DailyRewardClaimHandler {

bool IsClaimAvailable();

}  // namespace DailyRewardClaimHandler
