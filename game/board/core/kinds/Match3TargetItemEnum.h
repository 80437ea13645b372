#pragma once

#include "engine/objects/Enum.h"

// What a goal counts. The six colours have the same numbers as in DropItemType.
NAMED_ENUM(Match3TargetItemEnum, None = 0, BlueColor = 1, GreenColor = 2, YellowColor = 3, PurpleColor = 4,
           OrangeColor = 5, RedColor = 6, BlueCup = 25, BlueCup2 = 29, ChocoKulfi = 30, Bomb = 100, Rocket = 200,
           MultiColorBooster = 400, Propeller = 500, AnyPowerUp = 600, PinkFruit = 700, SimpleBox = 1000,
           WoodenBox = 1200, IceLayer = 1500, CrossRope = 2000, HoneyBee = 2300, WaterMelon = 2400, IceCubeLayer = 2500,
           SunFlower = 2600, MilkBottle = 2700, PinkJelly = 2800, WhiteCream = 2900, YellowCream = 2901,
           YellowJelly = 3000, BackCarpet = 3100, JamCups = 3200, StraberryPie = 3400, DiamondRing = 3500,
           Tshirt = 3600, Boomerang = 3700, Balloon = 4300, LetterBox = 4500, PurpleChocolate = 4600, JarRedBug = 4700,
           IceLayer2 = 4800, Clock = 4900, FlowerSeed = 5000, Akhrot = 8000, Penguin = 9000, HenBlock = 9100,
           LeafAndTeddy = 9200, BlueCartoon = 9300, BigPenguin = 9400, CoinObstacle = 9500);
