#pragma once

#include <string>

enum class RewardableItemEnum;

template <class T>
class Description;

// One line of a reward or a cost.
struct ItemAmountPair {
  static void Describe(Description<ItemAmountPair>& type);

  ItemAmountPair() = default;
  ItemAmountPair(RewardableItemEnum type, int quantity) : itemType(type), amount(quantity) {}

  // Beside the item's icon: "3", "30m", and nothing for a jackpot.
  std::string AmountDisplayString() const;
  bool operator==(const ItemAmountPair&) const = default;

  RewardableItemEnum itemType{};
  // Minutes for the unlimited kinds, else a count.
  int amount = 0;
};

NAMED_ENUM(RewardConfigType, Default, RemoteConfigType1, RemoteConfigType2, RemoteConfigType3);

// An authored reward whose amount the remote configuration may replace.
struct RewardDataType {
  static void Describe(Description<RewardDataType>& type);
  // The four unlimited kinds.
  static bool IsInifiniteType(RewardableItemEnum type);

  RewardDataType() = default;
  RewardDataType(RewardableItemEnum rewardType, int Amount, RewardConfigType configType = RewardConfigType::Default)
      : rewardType(rewardType), Amount(Amount), remoteConfigType(configType) {}

  // "3" or "15 M".
  std::string GetAmountString() const;
  bool IsInifiniteType() const { return IsInifiniteType(rewardType); }
  bool IsRemoteAcces() const { return remoteConfigType != RewardConfigType::Default; }

  RewardableItemEnum rewardType{};
  int Amount = 0;
  RewardConfigType remoteConfigType = RewardConfigType::Default;
};
