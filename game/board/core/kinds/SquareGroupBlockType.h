#pragma once

#include "engine/objects/Enum.h"

// Blockers that cover several squares.
enum class SquareGroupBlockType {
  None = 0,
  MilkBottlesBlock = 1,
  JamCupsBlock = 2,
  CandyCollectorBlock = 3,
  StraberryPieBlock = 4,
  WhiteYellowCreamMachine = 5,
  PowerFullRocketBlock = 6,
  IceFreezerBlock = 7,
  ChocoKulfiBlock = 8,
  PurpleChocolateBlock = 9,
  FlowerSeedBlock = 10,
  HenBlock = 11,
  WoodCutter = 12,
  BlueCartoon = 13,
  BigPenguin = 14,
  PillerBalloon = 15,
};
ENUM_NAMES(SquareGroupBlockType, None, MilkBottlesBlock, JamCupsBlock, CandyCollectorBlock, StraberryPieBlock,
           WhiteYellowCreamMachine, PowerFullRocketBlock, IceFreezerBlock, ChocoKulfiBlock, PurpleChocolateBlock,
           FlowerSeedBlock, HenBlock, WoodCutter, BlueCartoon, BigPenguin, PillerBalloon);

// Which way a long block runs from its main square.
enum class BlockDirection {
  Up = 0,
  Down = 1,
  Left = 2,
  Right = 3,
};
ENUM_NAMES(BlockDirection, Up, Down, Left, Right);

// How a chocolate box lies.
enum class ChocolateType {
  None = 0,
  Horizontal = 1,
  Vertical = 2,
};
ENUM_NAMES(ChocolateType, None, Horizontal, Vertical);

// The shape of a lolly under the floor ice.
enum class ChocoKulfiEnum {
  None = 0,
  ChocoKulfi2x1H = 1,
  ChocoKulfi2x1V = 2,
  ChocoKulfi3x1H = 3,
  ChocoKulfi3x1V = 4,
  ChocoKulfi5x2H = 5,
  ChocoKulfi5x2V = 6,
};
ENUM_NAMES(ChocoKulfiEnum, None, ChocoKulfi2x1H, ChocoKulfi2x1V, ChocoKulfi3x1H, ChocoKulfi3x1V, ChocoKulfi5x2H,
           ChocoKulfi5x2V);

// Level files carry it; no block is built from it.
enum class SuperRocketDirection {
  None = 0,
  Up = 1,
  Right = 2,
  Down = 3,
  Left = 4,
};
ENUM_NAMES(SuperRocketDirection, None, Up, Right, Down, Left);
