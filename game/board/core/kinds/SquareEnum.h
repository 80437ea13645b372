#pragma once

#include "engine/objects/Enum.h"

// A hole in the play field, or a playable square.
enum class SquareEnum {
  None = 0,
  Base = 1,
};
ENUM_NAMES(SquareEnum, None, Base);
