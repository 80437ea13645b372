/*
 * Turns down every trigger, logging an error for those from a neighbor, and builds the column of
 * squares for a penguin.
 */
#include "game/board/blocks/penguin/BigPenguinModel.h"

#include "game/core/services/DebugClass.h"

bool BigPenguinModel::CheckTriggerSource(TriggeredSourceType source, int /*sourceId*/, DropItemType /*sourceType*/) {
  if (source == TriggeredSourceType::Neighbor) DebugClass::DebugErrorMessage("Neighber Blast Happen");
  return false;
}

BigPenguinTemplateItem BigPenguinBlockFactory::GetDownPositionTemplates(SquarePos position) {
  constexpr int kColumnLength = 4;
  BigPenguinTemplateItem item;
  item.basePosition = position;
  // `i` starts at 0, so `position` itself comes first and the last square lies three below it.
  for (int i = 0; i < kColumnLength; ++i) item.templatePositions.push_back(position + SquarePos::Down * i);
  return item;
}
