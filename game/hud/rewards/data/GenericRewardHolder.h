#pragma once

#include <optional>
#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"

// A list of rewards, authored or filled by code.
struct GenericRewardHolder {
  static void Describe(Description<GenericRewardHolder>& type);

  const std::vector<ItemAmountPair>& ItemCollection() const { return items; }
  int RewardCount() const { return int(items.size()); }
  void SetData(std::vector<ItemAmountPair> data) { items = std::move(data); }
  // Outside the list these change nothing and give none.
  void SetData(int index, const ItemAmountPair& pair);
  std::optional<ItemAmountPair> Item(int index) const;

  std::vector<ItemAmountPair> items;
};
