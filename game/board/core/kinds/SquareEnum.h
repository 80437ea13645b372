#pragma once

#include "engine/objects/Enum.h"

// A hole in the play field, or a playable square.
NAMED_ENUM(SquareEnum, None = 0, Base = 1);
