#pragma once

#include "engine/objects/Enum.h"

// The boosters of the tile-tray game.
enum class ITEMHELP_TYPE { UNDO = 0, SUGGEST = 1, SHUFFLE = 2, Extractor = 3, AddOneSlot = 4 };
ENUM_NAMES(ITEMHELP_TYPE, UNDO, SUGGEST, SHUFFLE, Extractor, AddOneSlot);
