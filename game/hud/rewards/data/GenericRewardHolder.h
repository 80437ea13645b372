#pragma once

#include <optional>
#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"

// A list of rewards, from a content file or set by code.
struct GenericRewardHolder {
  static void Describe(Description<GenericRewardHolder>& type);

  const std::vector<ItemAmountPair>& ItemCollection() const { return items; }
  int RewardCount() const { return int(items.size()); }
  void SetData(std::vector<ItemAmountPair> data) { items = std::move(data); }
  // If the index is outside the list, SetData changes nothing and Item returns an empty optional.
  void SetData(int index, const ItemAmountPair& pair);
  std::optional<ItemAmountPair> Item(int index) const;

  std::vector<ItemAmountPair> items;
};
