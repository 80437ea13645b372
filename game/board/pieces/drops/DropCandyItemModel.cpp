/*
 * Tests a piece against a kind: equal kinds match, otherwise CheckCollectableAt decides.
 */
#include "game/board/pieces/drops/DropCandyItemModel.h"

#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"

bool DropCandyItemModel::IsMatch(DropItemType dropType) const {
  return dropType == type || CandyDropItemTypeExtensions::CheckCollectableAt(type, dropType);
}
