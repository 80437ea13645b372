#pragma once

#include "engine/objects/Enum.h"

// How a picture meets what lies behind it.
enum class BlendMode { Normal, Add, Multiply };
ENUM_NAMES(BlendMode, Normal, Add, Multiply);
