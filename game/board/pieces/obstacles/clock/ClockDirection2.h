#pragma once

#include "engine/objects/Enum.h"

// A side of a clock's square.
NAMED_ENUM(ClockDirection2, Left, Right, Up, Down, None);
