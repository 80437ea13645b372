#pragma once

#include "engine/objects/Enum.h"
#include "game/ports/TestGroupEnum.h"

// What a level in the catalogue is for. MainUser levels are the ordinary ones, Tip levels are extra levels.
NAMED_ENUM(CandyLevelTypeEnum, MainUser = 0, TestingUser = 1, QATeam = 2, Tip = 3, Event = 8);

// How difficult a level is. Its look, its music and the coins for winning depend on this.
NAMED_ENUM(CandyLevelDifficulty, EasyLevel = 0, MediumLevel = 1, HardLevel = 2, SuperHardLevel = 3, Bonus = 4);
