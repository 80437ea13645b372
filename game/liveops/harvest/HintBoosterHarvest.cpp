#include "game/liveops/harvest/HintBoosterHarvest.h"

#include "engine/objects/Description.h"

REGISTER(HintBoosterHarvest);
