#pragma once

#include "engine/objects/Enum.h"

// The boosters of the tile-tray game.
NAMED_ENUM(ITEMHELP_TYPE, UNDO = 0, SUGGEST = 1, SHUFFLE = 2, Extractor = 3, AddOneSlot = 4);
