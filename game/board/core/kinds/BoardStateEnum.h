#pragma once

#include "engine/objects/Enum.h"

// Input acts only while the board is Unlocked.
NAMED_ENUM(BoardStateEnum, Lock = 0, Unlocked = 1, Complete = 2, Fail = 3);
