#pragma once

#include "engine/objects/Enum.h"

// Everything that can be a reward. Reward data contains the numbers, so never change them.
NAMED_ENUM(RewardableItemEnum, MagicWand = 0, Mallet = 1, MultiRocket = 2, TNT = 3, MultiColorBooster = 4,
           Propeller = 5, BombAndRocket = 6, Unlimited_Life = 7, Coin = 8, Jackpot = 9, WildCard = 10, None = 11,
           Unlimited_BombAndRocket = 12, Unlimited_MultiColorBooster = 13, Unlimited_Propeller = 14, RedChestGift = 15,
           Life = 20, Moves = 21, CoinBunch = 22, Star = 23, UndoBooster = 24, ShuffleBooster = 25, HintBooster = 26,
           ExtraSlotBooster = 27);
