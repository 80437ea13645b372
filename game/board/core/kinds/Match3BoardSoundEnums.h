#pragma once

#include "engine/objects/Enum.h"

// The sounds of obstacles, blocks and collectibles.
NAMED_ENUM(Match3BoardSoundEnums, SimpleBoxClick = 0, SimpleBoxDestroy1 = 1, SimpleBoxDestroy2 = 2,
           PinkJellyDestroy = 3, PinkJelly1 = 4, PinkJelly2 = 5, PinkJelly = 6, IceDestroy1 = 7, IceDestroy2 = 8,
           RopeClick = 9, RopeDestroy = 10, HoneyBee1Audio = 11, HoneyBee2Audio = 12, WaterMelonClick = 13,
           WaterMelonDestroy1 = 14, WaterMelonDestroy2 = 15, YellowJellyCupsDestroy = 16, IceLayerClick = 17,
           IceLayerDestroy = 18, RopeItemDestroyAudio = 19, SunFlower = 20, WhiteCreamDestroy1 = 21,
           YellowCreamDestroy2 = 22, BlueCupFallAudio = 23, BlueCupDestroyAudio = 24, RibbonDestroyAudio = 25,
           RibbonClickAudio = 26, MoneyBankDestroy1 = 27, PenguinDestroyAudio = 28, PenguinFallAudio = 29,
           LeafAndTeddyDestroyAudio = 30, LeafAndTeddyFallAudio = 31, PenguinTapAudio = 32, PacmanDecrease = 33,
           PacmanDestroy = 34, CutterDecrease = 35, CutterDestroy = 36, PillerBalloonDecrease = 37,
           PillerBalloonDestroy = 38, PillerBalloonBreak = 39, PillerBalloonRopeBreak = 40);
