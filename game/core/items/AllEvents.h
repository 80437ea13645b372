#pragma once

#include "engine/objects/Enum.h"

// The live events that pay rewards. Their numbers are stored, so add new ones at the end.
// clang-format off
NAMED_ENUM(AllEvents, Booster_Harvest, Grannys_Mission, Booster_Rush, Cafe_Pass, Free_coin, Henerys_Fortune, Blast_Fever, Lava_Quest,
  Lightning_Clash, Spring_Season, Car_Race, Star_League, Team_Quest, Team_Tournament, Team_Treasure, Secret_Hat,
  Daily_Reward, PlayTime_Reward, Daily_Hunt, Spinner, Mystery_Box, Daily_Quest, none, Endless_Treasure, Achievements);
// clang-format on
