#pragma once

#include "engine/objects/Enum.h"

// Obstacles: what covers a square, lies under its piece or runs along its edge. SimpleBox1 is the last layer of a box,
// SimpleBox2 lies over it, and so on. Below 8000, each obstacle has its own tens, such as 101 to 107. A B at the end
// means another picture for the same layer. Level files store the numbers.
NAMED_ENUM(ObstacleItemType, None = 0, ItemBlockPlaceholderEnum = 1, IceLayer1 = 51, IceLayer2 = 52, IceLayer3 = 53,
           SimpleBox1 = 101, SimpleBox2 = 102, SimpleBox3 = 103, SimpleBox4 = 104, SimpleBox5 = 105, SimpleBox3B = 106,
           SimpleBox4B = 107, CrossRope1 = 151, CrossRope2 = 152, CrossRope1B = 153, CrossRope2B = 154,
           WaterMelon1 = 201, WaterMelon2 = 202, WaterMelon3 = 203, HoneyBee1 = 301, HoneyBee2 = 302,
           IceObstacleLayer1 = 401, IceObstacleLayer2 = 402, SunFlower1 = 451, SunFlower2 = 452, SunFlower3 = 453,
           PinkJelly1 = 501, PinkJelly2 = 502, PinkJelly3 = 503, PinkJelly4 = 504, PinkJelly5 = 505, PinkJelly6 = 506,
           WhiteCream1 = 551, WhiteCream2 = 552, BreakableRopeLeft = 601, BreakableRopeRight = 602,
           BreakableRopeUp = 603, BreakableRopeDown = 604, YellowJelly1 = 651, BackCarpet = 701, Ribbon1 = 751,
           Ribbon2 = 752, Ribbon3 = 753, Ribbon4 = 754, YellowCream1 = 851, YellowCream2 = 852, DiamondRing1 = 901,
           DiamondRing2 = 902, MoneyBankObstacle = 951, ChestObstacle1 = 1001, ChestObstacle2 = 1002,
           ChestObstacle3 = 1003, Tshirt1 = 1051, Tshirt2 = 1052, RopeLeft = 1101, RopeRight = 1102, RopeUp = 1103,
           RopeDown = 1104, TransporterObstacleUp = 1151, TransporterObstacleRight = 1152,
           TransporterObstacleDown = 1153, TransporterObstacleLeft = 1154, LetterBoxCandy1 = 1451,
           LetterBoxCandy2 = 1452, LetterBoxCandy3 = 1453, ChickenFlyBird1 = 1501, ChickenFlyBird2 = 1502,
           JarRedBug1 = 1551, JarRedBug2 = 1552, JarRedBug3 = 1553, JarRedBug4 = 1554, JarRedBug5 = 1555,
           WoodenBox1 = 1601, WoodenBox2 = 1602, WoodenBox3 = 1603, WoodenBox4 = 1604, WoodenBox2B = 1605,
           WoodenBox3B = 1606, WoodenBox4B = 1607, PurpleChocolate1 = 1651, IceLayer4 = 1701, Clock1 = 1751,
           Clock2 = 1752, Clock3 = 1753, Akhrot1 = 8000, Akhrot2 = 8001, LeafAndTeddy1 = 8002, LeafAndTeddy2 = 8003,
           LeafAndTeddy3 = 8004, CoinObstacle = 8005);
