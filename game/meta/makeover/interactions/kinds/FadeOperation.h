#pragma once

#include "engine/objects/Enum.h"

// Whether something fades out or in; the number is the direction of its alpha.
enum class FadeOperation { Decrease = -1, Increase = 1 };
ENUM_NAMES(FadeOperation, Decrease, Increase);
