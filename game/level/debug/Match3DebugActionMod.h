#pragma once

#include "engine/objects/Enum.h"

// What a developer's tap on a square does. Swap is ordinary play.
NAMED_ENUM(Match3DebugActionMod, Swap, Mallet, MagicWand, Bomb, RocketH, RocketV, Propeller, MultiColorBooster,
           MultiColorBoosterDrop, Obstacle, IceLayer, CrossRope, WaterMelon, SunFlowerDouble, SunFlowerSingle,
           PinkJelly, PinkFruit, HoneyBee, WhiteCream, YellowCream, MoneyBank, BreakableRopeLeft, BreakableRopeRight,
           BreakableRopeBottom, BreakableRopeUp, JamCups, BackCarpet, Ribbon, BalanceChest, Tshirt, EraseAll, EraseDrop,
           CrossBooster, RopeLeft, RopeRight, RopeBottom, RopeUp);
