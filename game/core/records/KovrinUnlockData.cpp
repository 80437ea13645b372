/*
 * Describes no field, which is what keeps `Booster` unsaved.
 */
#include "game/core/records/KovrinUnlockData.h"

#include "engine/objects/Description.h"

void KovrinUnlockData::Describe(Description<KovrinUnlockData>&) {}
