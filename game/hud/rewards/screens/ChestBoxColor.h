#pragma once

#include "engine/objects/Enum.h"

NAMED_ENUM(ChestBoxColor, RedWood = 0, RGB_Red = 1, RGB_Blue = 2, RGB_Green = 3);
