#pragma once

#include "engine/objects/Enum.h"

// A side of a clock's square.
enum class ClockDirection2 { Left, Right, Up, Down, None };
ENUM_NAMES(ClockDirection2, Left, Right, Up, Down, None);
