/*
 * Binds the two keys of a goal to its fields; LevelCheck refuses goals of an unknown type.
 */
#include "game/board/core/data/Match3DropTargetItemData.h"

#include "engine/objects/Description.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"

void Match3DropTargetItemData::Describe(Description<Match3DropTargetItemData>& type) {
  type.Field("type", &Match3DropTargetItemData::type)
      .Field("targetItemAmount", &Match3DropTargetItemData::targetItemAmount);
}
