#pragma once

#include "engine/objects/Enum.h"

// The names by which analytics know the products.
// clang-format off
NAMED_ENUM(InAppItemId, None, CafePassOffer, CoinPassOffer, SeasonPassOffer, SpinWheelOffer, BoosterSpinWheelOffer, CoinSpinWheelOffer,
  VIPMonthlyRewards, VIPWeeklyRewards, VIPDailyRewards, GetStarterPack1, GetStarterPack2, GetPremiumStarterPack1,
  GetPremiumStarterPack2, GetExclusiveStarterPack1, GetExclusiveStarterPack2, CoinHarvestOffer, PremiumHarvestOffer,
  CoinFortuneOffer, PremiumFortuneOffer, EndlessOffer1, EndlessOffer2, EndlessOffer3, EndlessOffer4, CoinTreasurePack1,
  CoinTreasurePack2, CoinTreasurePack3, CoinTreasurePack4, PremiumTreasurePack1, PremiumTreasurePack2,
  PremiumTreasurePack3, PremiumTreasurePack4, HelpfulPack, BonusPack, SuccessPack, RemoveAds, GetSpecialMonthlyOffer1,
  GetSpecialMonthlyOffer2, PiggyBank, Bundle1, Bundle2, Bundle3, Bundle4, Bundle5, Bundle6, Coin1, Coin2, Coin3, Coin4,
  Coin5, Coin6);
// clang-format on

NAMED_ENUM(InAppCartType, None, Shop, Offer);

NAMED_ENUM(InAppItemType, Consumable, NonConsumable);
