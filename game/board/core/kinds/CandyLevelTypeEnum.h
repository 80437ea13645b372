#pragma once

#include "engine/objects/Enum.h"
#include "game/ports/TestGroupEnum.h"

// Whom a level of the catalogue is meant for.
enum class CandyLevelTypeEnum {
  MainUser = 0,
  TestingUser = 1,
  QATeam = 2,
  Tip = 3,
  Event = 8,
};
ENUM_NAMES(CandyLevelTypeEnum, MainUser, TestingUser, QATeam, Tip, Event);

// How a level is announced and rewarded.
enum class CandyLevelDifficulty {
  EasyLevel = 0,
  MediumLevel = 1,
  HardLevel = 2,
  SuperHardLevel = 3,
  Bonus = 4,
};
ENUM_NAMES(CandyLevelDifficulty, EasyLevel, MediumLevel, HardLevel, SuperHardLevel, Bonus);
