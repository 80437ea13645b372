#pragma once

#include "engine/objects/Enum.h"

// The names that stand in the event sheets, in their cells and behind the underscore of their own names.

// The three tracks of a pass, a fortune, a harvest or a chain of offers.
enum class SidePanels { MainPanel, Booster, Coin };
ENUM_NAMES(SidePanels, MainPanel, Booster, Coin);

enum class ZUR_Spinner { Free, Purchase, Booster, Diamond, WatchAd };
ENUM_NAMES(ZUR_Spinner, Free, Purchase, Booster, Diamond, WatchAd);

// NORMAL is the free track of a pass.
enum class SeasonPassState { NONE, NORMAL, PURCHASED };
ENUM_NAMES(SeasonPassState, NONE, NORMAL, PURCHASED);

// One reward, two, or more.
enum class SeasonPassRewardType { SINGLE, DOUBLE, GIFTBOX };
ENUM_NAMES(SeasonPassRewardType, SINGLE, DOUBLE, GIFTBOX);

enum class SaleOfferCardType { free = 1, watchAd = 2, InAppPurchase = 3 };
ENUM_NAMES(SaleOfferCardType, free, watchAd, InAppPurchase);

enum class SaleOfferInAppBundleName { small_1, small_2, medium_1, large_1, NoBundle = 100 };
ENUM_NAMES(SaleOfferInAppBundleName, small_1, small_2, medium_1, large_1, NoBundle);

enum class MyHarvestType { BoosterHarvest };
ENUM_NAMES(MyHarvestType, BoosterHarvest);

enum class VIPType { PurchaseRewards, DailyRewards };
ENUM_NAMES(VIPType, PurchaseRewards, DailyRewards);
