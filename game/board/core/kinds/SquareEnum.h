#pragma once

#include "engine/objects/Enum.h"

// None is a hole in the board, Base is a square for pieces.
NAMED_ENUM(SquareEnum, None = 0, Base = 1);
