#pragma once

#include "engine/objects/Enum.h"

// Blocks are obstacles that cover several squares.
NAMED_ENUM(SquareGroupBlockType, None = 0, MilkBottlesBlock = 1, JamCupsBlock = 2, CandyCollectorBlock = 3,
           StraberryPieBlock = 4, WhiteYellowCreamMachine = 5, PowerFullRocketBlock = 6, IceFreezerBlock = 7,
           ChocoKulfiBlock = 8, PurpleChocolateBlock = 9, FlowerSeedBlock = 10, HenBlock = 11, WoodCutter = 12,
           BlueCartoon = 13, BigPenguin = 14, PillerBalloon = 15);

// The direction in which a long block extends from its main square.
NAMED_ENUM(BlockDirection, Up = 0, Down = 1, Left = 2, Right = 3);

// The direction of a chocolate box, which covers two squares.
NAMED_ENUM(ChocolateType, None = 0, Horizontal = 1, Vertical = 2);

// The size of a lolly under the floor ice, and whether it lies horizontally or vertically.
NAMED_ENUM(ChocoKulfiEnum, None = 0, ChocoKulfi2x1H = 1, ChocoKulfi2x1V = 2, ChocoKulfi3x1H = 3, ChocoKulfi3x1V = 4,
           ChocoKulfi5x2H = 5, ChocoKulfi5x2V = 6);

// Level files may contain these values, but the game builds nothing from them.
NAMED_ENUM(SuperRocketDirection, None = 0, Up = 1, Right = 2, Down = 3, Left = 4);
