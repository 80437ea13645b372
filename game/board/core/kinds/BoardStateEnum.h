#pragma once

#include "engine/objects/Enum.h"

// Input acts only while the board is Unlocked.
enum class BoardStateEnum {
  Lock = 0,
  Unlocked = 1,
  Complete = 2,
  Fail = 3,
};
ENUM_NAMES(BoardStateEnum, Lock, Unlocked, Complete, Fail);
