/*
 * Describes the list of level numbers as the single field "rlns".
 */
#include "game/core/records/KovrinRandomLevelsData.h"

#include "engine/objects/Description.h"

void KovrinRandomLevelsData::Describe(Description<KovrinRandomLevelsData>& type) {
  type.Field("rlns", &KovrinRandomLevelsData::RandomLevelNumbers);
}
