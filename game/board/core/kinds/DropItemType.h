#pragma once

#include "engine/objects/Enum.h"

// The pieces that lie on squares and can fall. Level files store the numbers. Some families are ranges of numbers, such
// as the six balloons; CandyDropItemTypeExtensions has tests for them. RandomDropColor is no piece: in a level file, it
// stands for a random colour of the level.
NAMED_ENUM(DropItemType, None = 0, BlueColor = 1, GreenColor = 2, YellowColor = 3, PurpleColor = 4, OrangeColor = 5,
           RedColor = 6, BlueCup = 25, RandomDropColor = 50, Bomb = 100, RocketHorizontal = 200, RocketVertical = 300,
           MultiColorBooster = 400, Propeller = 500, PinkFruit = 700, FourSideRocket = 800, Boomerang1 = 1000,
           Boomerang2 = 1001, Boomerang3 = 1002, Boomerang4 = 1003, Boomerang5 = 1004, Boomerang6 = 1005,
           FlyBalloon1 = 1100, FlyBalloon2 = 1101, FlyBalloon3 = 1102, FlyBalloon4 = 1103, FlyBalloon5 = 1104,
           FlyBalloon6 = 1105, Penguin = 1201, LeafAndTeddy = 1205);
