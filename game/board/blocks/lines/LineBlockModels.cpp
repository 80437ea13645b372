/*
 * Decides for each kind of long block which hits count, and hands the accepted ones to the block's
 * controller. The constructors build the line in `Item` and copy its starting data into the base
 * model. CheckTriggerSource filters by source, the shrinking blocks may also check the time since
 * the last hit, and the controller reports the end through a callback that sets `IgnoreTriggers`.
 * As long as `Item` has no controller, hits are refused.
 */
#include "game/board/blocks/lines/LineBlockModels.h"

#include <limits>

#include "game/board/blocks/lines/PillerBalloonController.h"
#include "game/board/blocks/lines/ShrinkingBlockController.h"

namespace {

using enum TriggeredSourceType;

constexpr float kCutGap = 0.1f;
constexpr float kBiteGap = 0.7f;

void Cover(SquareGroupBlockModel& block, SquareGroupBlockType kind, const BlockLine& line) {
  block.type = kind;
  block.mainPosition = line.basePosition;
  block.triggerDelay = 0;
  // This is a copy, so it keeps its full length while the squares in `Item` are freed.
  block.templatePositions = line.templatePositions;
  block.itemAmounts = {line.CutterLength};
  // A new model counts as just hit (see HitMemory). Without this line, the block would refuse hits right after the
  // start of the level.
  block.lastHitTime = std::numeric_limits<float>::lowest();
}

bool IsBlast(TriggeredSourceType source) { return source == PowerBoost || source == Mallet; }

bool IsMultiColorImpact(TriggeredSourceType source, DropItemType sourceType) {
  return source == MultiColorBoosterImpect && sourceType == DropItemType::MultiColorBooster;
}

}  // namespace

ShrinkingBlockModel::ShrinkingBlockModel(SquareGroupBlockType kind, ShrinkingLine line, float timeGap)
    : Item(std::move(line)), TimeGap(timeGap) {
  // Reads `Item`, because `line` has been moved from by now.
  Cover(*this, kind, Item);
}

// True means that the hit was accepted, not that the block is finished. The end is reported
// through `onReport`.
bool ShrinkingBlockModel::Shrink() {
  ShrinkingBlockController* const controller = Item._WoodCutterController;
  if (IgnoreTriggers || !controller) return false;
  // Do nothing for false. A slow cut may report false after the last cut has reported true, and the block must not
  // accept hits again. `this` is still valid then, since the controller holds the model.
  const auto onReport = [this](bool finished) {
    if (!finished) return;
    IgnoreTriggers = true;
    durability = 1;
  };
  controller->DecreaseWoodCutter({controller, onReport});
  return true;
}

bool ShrinkingBlockModel::ShrinkInTurn() {
  // A refused hit returns before NoteHit and does not extend the wait. With a gap of 0.7 and an
  // accepted hit at 10.0, a hit at 10.5 is refused, but one at 10.8 is accepted.
  if (RefusesHits(TimeGap)) return false;
  NoteHit();
  return Shrink();
}

WoodCutterBlockModel::WoodCutterBlockModel(SquarePos primaryPosition, int amount, BlockDirection direction)
    : ShrinkingBlockModel(SquareGroupBlockType::WoodCutter,
                          WoodCutterItemFactory::Create(primaryPosition, direction, amount), kCutGap) {}

bool WoodCutterBlockModel::CheckTriggerSource(TriggeredSourceType source, int /*sourceId*/,
                                              DropItemType /*sourceType*/) {
  // The source is checked first, so a hit from a source that does not count leaves the time of the
  // last hit alone.
  return IsBlast(source) && ShrinkInTurn();
}

BlueCartoonBlockModel::BlueCartoonBlockModel(SquarePos primaryPosition, int amount, BlockDirection direction)
    : ShrinkingBlockModel(SquareGroupBlockType::BlueCartoon,
                          BlueCartoonItemFactory::Create(primaryPosition, direction, amount), kBiteGap) {}

bool BlueCartoonBlockModel::CheckTriggerSource(TriggeredSourceType source, int /*sourceId*/, DropItemType sourceType) {
  // Skips NoteHit as well as the wait, so a match beside the block is still measured against the
  // last hit that was noted.
  if (IsMultiColorImpact(source, sourceType)) return Shrink();
  return (IsBlast(source) || source == Neighbor) && ShrinkInTurn();
}

PillerBalloonBlockModel::PillerBalloonBlockModel(SquarePos primaryPosition, int amount, BlockDirection direction)
    : Item(PillerBalloonItemFactory::Create(primaryPosition, direction, amount)) {
  Cover(*this, SquareGroupBlockType::PillerBalloon, Item);
}

bool PillerBalloonBlockModel::CheckTriggerSource(TriggeredSourceType source, int /*sourceId*/, DropItemType sourceType,
                                                 SquarePos ImpectedPosition) {
  PillerBalloonController* const controller = Item._PillerBalloonController;
  // There is no time check here, unlike in the shrinking blocks, because each segment remembers
  // its own hits.
  if (IgnoreTriggers || !controller) return false;
  // The hit is accepted, but no segment loses a layer.
  if (IsMultiColorImpact(source, sourceType)) return true;
  if (!IsBlast(source) && source != Neighbor) return false;
  // The callback comes with true after the base is removed, and not at all for earlier hits.
  controller->Decrease(ImpectedPosition, {controller, [this](bool gone) { IgnoreTriggers = gone; }});
  return true;
}

int PillerBalloonBlockModel::LayersLeft() const {
  return Item._PillerBalloonController ? Item._PillerBalloonController->LayersLeft() : 0;
}
