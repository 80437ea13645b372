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
  // A weight, on any scale.
  float Probability = 0;
  MysteryChestRewardTagEnum Tag = MysteryChestRewardTagEnum::None;
  std::string Description;
  bool RequiredForBigReward = false;
  // A reward that was given is dealt again only when there is nothing else.
  bool UniqueReward = false;
};

// One authored chest.
struct BaseMysteryChest {
  using Rewards = std::vector<MysteryChestRewardData>;

  static void Describe(Description<BaseMysteryChest>& type);

  // The first of that id, or none.
  const MysteryChestRewardData* GetReward(int id) const;
  const MysteryChestRewardData* GetBigReward() const { return GetReward(BigRewardId); }
  // The three lists leave the big reward out.
  Rewards GetAllRewards() const;
  Rewards GetRequiredRewards() const;
  Rewards GetUnrequiredRewards() const;

  bool CanBuyWithCash() const { return OpenWithCashAmount > 0; }
  bool CanBuyWithKey() const { return OpenWithKeyType != MysteryChestKeyTypeEnum::None; }
  bool CanBuyWithKeyType(MysteryChestKeyTypeEnum type) const { return CanBuyWithKey() && type == OpenWithKeyType; }
  bool HaveFreeChestTimer() const { return FreeChestInterval > 0; }
  // Judged on Timestamp's reference, which is 0 until a server time has been handed over.
  bool IsActive() const;
  // In seconds; negative after the end.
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
  // By how many per cent each given reward lowers the chance of a new one.
  float PoolMultiplier = 0;
  // Unix seconds; the end itself is outside.
  int64_t StartDate = 0;
  int64_t EndDate = 0;
};
