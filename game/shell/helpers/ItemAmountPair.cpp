/*
 * Turns the amounts of items and rewards into text. Both types ask the static IsInifiniteType
 * whether an amount means minutes or a number of items, so their texts agree on that, though they
 * word the minutes differently.
 */
#include "game/shell/helpers/ItemAmountPair.h"

#include "engine/objects/Description.h"
#include "engine/ui/Terms.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/items/RewardableItemEnum.h"

void ItemAmountPair::Describe(Description<ItemAmountPair>& type) {
  type.Field("itemType", &ItemAmountPair::itemType).Field("amount", &ItemAmountPair::amount);
}

std::string ItemAmountPair::AmountDisplayString() const {
  if (itemType == RewardableItemEnum::Jackpot) return {};
  return RewardDataType::IsInifiniteType(itemType) ? Terms::Get("time.minutes", {amount})
                                                   : KovrinExtensionsMethods::ToFormat(amount);
}

void RewardDataType::Describe(Description<RewardDataType>& type) {
  type.Field("rewardType", &RewardDataType::rewardType)
      .Field("Amount", &RewardDataType::Amount)
      .Field("remoteConfigType", &RewardDataType::remoteConfigType);
}

bool RewardDataType::IsInifiniteType(RewardableItemEnum type) {
  using enum RewardableItemEnum;
  // A new unlimited item must be added here. Otherwise its minutes would be shown as a plain
  // number, so that 30 minutes look like 30 items.
  return type == Unlimited_Life || type == Unlimited_BombAndRocket || type == Unlimited_MultiColorBooster ||
         type == Unlimited_Propeller;
}

std::string RewardDataType::GetAmountString() const {
  return IsInifiniteType() ? Terms::Get("{0} M", {Amount}) : KovrinExtensionsMethods::ToFormat(Amount);
}
