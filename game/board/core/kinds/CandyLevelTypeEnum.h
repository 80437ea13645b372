#pragma once

#include "engine/objects/Enum.h"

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

// A set of bits, one for each group of players.
enum class TestGroupEnum {
  None = 0,
  Group1 = 1,
  Group2 = 2,
  Group3 = 4,
  Group4 = 8,
  Group12 = 3,
  Group34 = 12,
  Group123 = 7,
  Group1234 = 15,
};
ENUM_NAMES(TestGroupEnum, None, Group1, Group2, Group3, Group4, Group12, Group34, Group123, Group1234);
