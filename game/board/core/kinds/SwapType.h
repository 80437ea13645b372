#pragma once

#include "engine/objects/Enum.h"

// Which two kinds of pieces a move has brought together. The game reports this to the live events.
NAMED_ENUM(SwapType, Candy_Candy = 0, Candy_Rocket = 1, Candy_Bomb = 2, Candy_Propeller = 3,
           Candy_MultiColorBooster = 4, Rocket_Rocket = 5, Rocket_Bomb = 6, Rocket_Propeller = 7,
           Rocket_MultiColorBooster = 8, Bomb_Bomb = 9, Bomb_Propeller = 10, Bomb_MultiColorBooster = 11,
           Propeller_Propeller = 12, Propeller_MultiColorBooster = 13, MultiColorBooster_MultiColorBooster = 14);
