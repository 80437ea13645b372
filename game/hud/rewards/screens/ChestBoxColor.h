#pragma once

#include "engine/objects/Enum.h"

enum class ChestBoxColor { RedWood = 0, RGB_Red = 1, RGB_Blue = 2, RGB_Green = 3 };
ENUM_NAMES(ChestBoxColor, RedWood, RGB_Red, RGB_Blue, RGB_Green);
