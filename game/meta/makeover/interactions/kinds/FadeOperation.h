#pragma once

#include "engine/objects/Enum.h"

// Whether something fades out or in. The number is the direction in which its alpha changes.
NAMED_ENUM(FadeOperation, Decrease = -1, Increase = 1);
