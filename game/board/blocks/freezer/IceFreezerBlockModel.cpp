/*
 * Sets up a freezer whose main square is the top left of its four, with `amount` as both its
 * starting timer and its item amount.
 */
#include "game/board/blocks/freezer/IceFreezerBlockModel.h"

IceFreezerBlockModel::IceFreezerBlockModel(SquarePos primaryPosition, int amount) : FreezerTimer(amount) {
  type = SquareGroupBlockType::IceFreezerBlock;
  mainPosition = primaryPosition;
  triggerDelay = 0;
  for (const SquarePos step : {SquarePos::Self, SquarePos::Right, SquarePos::Down, SquarePos::BottomRight})
    templatePositions.push_back(primaryPosition + step);
  itemAmounts = {amount};
}

bool IceFreezerBlockModel::CheckTriggerSource(TriggeredSourceType source, int /*sourceId*/,
                                              DropItemType /*sourceType*/) {
  using enum TriggeredSourceType;
  // Other sources leave the freezer unchanged, and during its removal these four do too.
  return !IgnoreTriggers && (source == PowerBoost || source == Mallet || source == Match || source == DropDestroy);
}
