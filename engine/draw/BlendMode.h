#pragma once

#include "engine/objects/Enum.h"

// How a picture is combined with what lies behind it.
NAMED_ENUM(BlendMode, Normal, Add, Multiply);
