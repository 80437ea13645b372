#pragma once

#include <vector>

#include "game/core/helpers/SpritePath_XML.h"
#include "game/core/items/ExchangeDataBase.h"

NAMED_ENUM(MysteryChestTypeEnum, Standart = 0);

NAMED_ENUM(MysteryChestKeyTypeEnum, None = 0, Standart = 1, Special = 2);

NAMED_ENUM(MysteryChestRewardTagEnum, None = 0, Common = 1, Premium = 2, Rare = 3, Epic = 4, Legendary = 5,
           Mystery = 9);

struct MysteryChestRewardData {
  static void Describe(::Description<MysteryChestRewardData>& type);

  int RewardId = 0;
  ExchangeDataBase RewardData;
  int Order = 0;
  // The reward's weight: one with 2 comes twice as often as one with 1.
  float Probability = 0;
  MysteryChestRewardTagEnum Tag = MysteryChestRewardTagEnum::None;
  std::string Description;
  bool RequiredForBigReward = false;
  // True if the player gets this reward a second time only when the chest has nothing else to give.
  bool UniqueReward = false;
};

// A mystery chest, as its author has defined it.
struct BaseMysteryChest {
  using Rewards = std::vector<MysteryChestRewardData>;

  static void Describe(Description<BaseMysteryChest>& type);

  // Returns the first reward with this id, or null.
  const MysteryChestRewardData* GetReward(int id) const;
  const MysteryChestRewardData* GetBigReward() const { return GetReward(BigRewardId); }
  // These three leave out the big reward.
  Rewards GetAllRewards() const;
  Rewards GetRequiredRewards() const;
  Rewards GetUnrequiredRewards() const;

  bool CanBuyWithCash() const { return OpenWithCashAmount > 0; }
  bool CanBuyWithKey() const { return OpenWithKeyType != MysteryChestKeyTypeEnum::None; }
  bool CanBuyWithKeyType(MysteryChestKeyTypeEnum type) const { return CanBuyWithKey() && type == OpenWithKeyType; }
  bool HaveFreeChestTimer() const { return FreeChestInterval > 0; }
  // Returns true if Timestamp::GetEnterTimeInSeconds lies between `StartDate` and `EndDate`. That time is 0 until
  // somebody calls Timestamp::UpdateServerTime.
  bool IsActive() const;
  // Returns the seconds until `EndDate`. The number is negative after it.
  int64_t GetRemainingTime() const;

  int Id = 0;
  MysteryChestTypeEnum Type = MysteryChestTypeEnum::Standart;
  std::string ChestName;
  SpritePath_XML FeaturedSprite;
  std::string FeaturedDescription;
  int BigRewardId = 0;
  Rewards MysteryChestRewards;
  int InitialChestCount = 0;
  int FreeChestInterval = 0;
  int OpenWithCashAmount = 0;
  MysteryChestKeyTypeEnum OpenWithKeyType = MysteryChestKeyTypeEnum::None;
  int OpenWithKeySubType = 0;
  int OpenWithKeyAmount = 0;
  float KeyDropRate = 0;
  // By how many per cent each given reward lowers the chance of a reward that the chest hasn't given yet. Unique
  // rewards don't lower it.
  float PoolMultiplier = 0;
  // These two are in Unix seconds. The chest is active from `StartDate` to one second before `EndDate`.
  int64_t StartDate = 0;
  int64_t EndDate = 0;
};
