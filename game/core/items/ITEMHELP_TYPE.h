#pragma once

#include "engine/objects/Enum.h"

// The boosters of the mini game in game/minigames/tray/.
NAMED_ENUM(ITEMHELP_TYPE, UNDO = 0, SUGGEST = 1, SHUFFLE = 2, Extractor = 3, AddOneSlot = 4);
