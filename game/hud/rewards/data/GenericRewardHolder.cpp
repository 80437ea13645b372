/*
 * Gives checked access by index to a list of rewards; an index outside it reads as no value.
 */
#include "game/hud/rewards/data/GenericRewardHolder.h"

#include "engine/objects/Description.h"

void GenericRewardHolder::Describe(Description<GenericRewardHolder>& type) {
  type.Field("items", &GenericRewardHolder::items);
}

void GenericRewardHolder::SetData(int index, const ItemAmountPair& pair) {
  // Only replaces items and never adds one: with a RewardCount of 3, index 3 changes nothing.
  if (Item(index)) items[size_t(index)] = pair;
}

std::optional<ItemAmountPair> GenericRewardHolder::Item(int index) const {
  if (index < 0 || index >= RewardCount()) return std::nullopt;
  return items[size_t(index)];
}
