#pragma once

#include "engine/objects/Enum.h"

// One of the four sides of a clock.
NAMED_ENUM(ClockDirection2, Left, Right, Up, Down, None);
