#pragma once

#include <string>

enum class RewardableItemEnum;

template <class T>
class Description;

// An item and its amount, as part of a reward or a price.
struct ItemAmountPair {
  static void Describe(Description<ItemAmountPair>& type);

  ItemAmountPair() = default;
  ItemAmountPair(RewardableItemEnum type, int quantity) : itemType(type), amount(quantity) {}

  // Returns the text beside the item's icon: "3", "30m" for 30 minutes, or an empty text for a jackpot.
  std::string AmountDisplayString() const;
  bool operator==(const ItemAmountPair&) const = default;

  RewardableItemEnum itemType{};
  // In minutes for unlimited items, otherwise a number of items.
  int amount = 0;
};

NAMED_ENUM(RewardConfigType, Default, RemoteConfigType1, RemoteConfigType2, RemoteConfigType3);

// A reward from the content files. `remoteConfigType` says which remote setting may replace its amount, but no code
// does that yet.
struct RewardDataType {
  static void Describe(Description<RewardDataType>& type);
  // True for unlimited lives and the three unlimited boosters.
  static bool IsInifiniteType(RewardableItemEnum type);

  RewardDataType() = default;
  RewardDataType(RewardableItemEnum rewardType, int Amount, RewardConfigType configType = RewardConfigType::Default)
      : rewardType(rewardType), Amount(Amount), remoteConfigType(configType) {}

  // Returns "3", or "15 M" for 15 minutes.
  std::string GetAmountString() const;
  bool IsInifiniteType() const { return IsInifiniteType(rewardType); }
  bool IsRemoteAcces() const { return remoteConfigType != RewardConfigType::Default; }

  RewardableItemEnum rewardType{};
  int Amount = 0;
  RewardConfigType remoteConfigType = RewardConfigType::Default;
};
