/*
 * Describes the list of pictures, whose order must match Part.
 */
#include "game/board/core/views/BoardViewBGSets.h"

#include "engine/files/Assets.h"

void BoardViewBGSets::Describe(Description<BoardViewBGSets>& type) { type.Field("sprites", &BoardViewBGSets::sprites); }
