#pragma once

#include "engine/objects/Enum.h"

// The names that stand in the event sheets, in their cells and behind the underscore of their own names.

// The three tracks of a pass, a fortune, a harvest or a chain of offers.
NAMED_ENUM(SidePanels, MainPanel, Booster, Coin);

NAMED_ENUM(ZUR_Spinner, Free, Purchase, Booster, Diamond, WatchAd);

// NORMAL is the free track of a pass.
NAMED_ENUM(SeasonPassState, NONE, NORMAL, PURCHASED);

// One reward, two, or more.
NAMED_ENUM(SeasonPassRewardType, SINGLE, DOUBLE, GIFTBOX);

NAMED_ENUM(SaleOfferCardType, free = 1, watchAd = 2, InAppPurchase = 3);

NAMED_ENUM(SaleOfferInAppBundleName, small_1, small_2, medium_1, large_1, NoBundle = 100);

NAMED_ENUM(MyHarvestType, BoosterHarvest);

NAMED_ENUM(VIPType, PurchaseRewards, DailyRewards);
