#pragma once

#include "engine/objects/Enum.h"

// The places in the game that offer a rewarded ad. Analytics report these names.
NAMED_ENUM(WatchAdTypes, None = -1, WatchAdPop = 0, WatchAdAgainPop = 1, LevelComplete = 2, Todo = 3, DailyBonus = 4,
           FreeCoins = 5, EndLess = 6, LevelScreenButton = 7, LifePop = 8, OutOfMove = 9, EndlessTreasure = 10,
           MiniGameTryAgain = 11, DailyTaskButton = 12, SecretHat = 13, Retry = 14, Start = 15, FreeStar = 16,
           SpinWheel = 17, DoubleReward = 18, NoStarPopup = 19, TodoCoin = 20, TodoStar = 21,
           TileMatchBoosterPopup = 22, TileMatchShopBooster = 23, TileMatchLosePanel = 24, TileMatchWinPanel = 25,
           GameRevive = 26, PurchasePanelWatchAd = 27, UIComplete = 28, PlayButton = 29, Initial = 30, Bubble = 31,
           BoosterWatchAd = 32, Match3SceneExtraMove = 33);
