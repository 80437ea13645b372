#pragma once

#include "engine/objects/Enum.h"

// The sheets contain the names of these values, so don't rename them. They are in the cells, or in the name of a sheet
// after the underscore, as in "CookPass_Coin".

// The three season passes, the three tracks of Henry's fortune or the harvest, or the three chains of the endless
// treasure.
NAMED_ENUM(SidePanels, MainPanel, Booster, Coin);

NAMED_ENUM(ZUR_Spinner, Free, Purchase, Booster, Diamond, WatchAd);

// NORMAL is the free track of a pass, and PURCHASED the bought one.
NAMED_ENUM(SeasonPassState, NONE, NORMAL, PURCHASED);

// How many rewards a step of a pass has: one, two, or more.
NAMED_ENUM(SeasonPassRewardType, SINGLE, DOUBLE, GIFTBOX);

NAMED_ENUM(SaleOfferCardType, free = 1, watchAd = 2, InAppPurchase = 3);

NAMED_ENUM(SaleOfferInAppBundleName, small_1, small_2, medium_1, large_1, NoBundle = 100);

NAMED_ENUM(MyHarvestType, BoosterHarvest);

NAMED_ENUM(VIPType, PurchaseRewards, DailyRewards);
