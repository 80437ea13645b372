#pragma once

#include "engine/objects/Enum.h"

// The power-ups of the mini game in game/minigames/tilematch/.
NAMED_ENUM(PUType, Undo = 0, Shuffle = 1, Hint = 2, ExtraSlot = 3);
