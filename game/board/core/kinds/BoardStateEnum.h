#pragma once

#include "engine/objects/Enum.h"

// The player can make moves only while the board is Unlocked. Complete means that the level is won, Fail that it was
// lost or left.
NAMED_ENUM(BoardStateEnum, Lock = 0, Unlocked = 1, Complete = 2, Fail = 3);
