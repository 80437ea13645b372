#pragma once

#include "engine/objects/Enum.h"

// Whether something fades out or in; the number is the direction of its alpha.
NAMED_ENUM(FadeOperation, Decrease = -1, Increase = 1);
