#pragma once

#include "engine/objects/Enum.h"
#include "game/ports/TestGroupEnum.h"

// Whom a level of the catalogue is meant for.
NAMED_ENUM(CandyLevelTypeEnum, MainUser = 0, TestingUser = 1, QATeam = 2, Tip = 3, Event = 8);

// How a level is announced and rewarded.
NAMED_ENUM(CandyLevelDifficulty, EasyLevel = 0, MediumLevel = 1, HardLevel = 2, SuperHardLevel = 3, Bonus = 4);
