#pragma once

#include "game/board/blocks/SquareGroupBlockModel.h"
#include "game/board/blocks/lines/BlockLine.h"

// The long blocks. Their durability means nothing: they answer hits themselves, and leave square by square from the
// far end. `templatePositions` keeps the squares of the start, `Item` those that are still covered.

// A block that loses one square to every hit that it accepts.
class ShrinkingBlockModel : public SquareGroupBlockModel {
 public:
  ShrinkingLine Item;
  // The line has reached its last size, and takes no more hits.
  bool IgnoreTriggers = false;
  // On Clock::Now: hits are refused until then.
  float TimeGap = 0;

 protected:
  ShrinkingBlockModel(SquareGroupBlockType kind, ShrinkingLine line, float timeGap);

  bool Shrink();
  // False within the gap after the last hit.
  bool ShrinkInTurn();
};

// A log and a saw: power-ups and the mallet only.
class WoodCutterBlockModel final : public ShrinkingBlockModel {
 public:
  WoodCutterBlockModel(SquarePos primaryPosition, int amount, BlockDirection direction);
  bool CheckTriggerSource(TriggeredSourceType source, int sourceId, DropItemType sourceType) override;
};

// The greedy creature: matches beside it too. The multi-colour booster's impact needs no gap.
class BlueCartoonBlockModel final : public ShrinkingBlockModel {
 public:
  BlueCartoonBlockModel(SquarePos primaryPosition, int amount, BlockDirection direction);
  bool CheckTriggerSource(TriggeredSourceType source, int sourceId, DropItemType sourceType) override;
};

// The balloon pillar, each square of which has layers of its own.
class PillerBalloonBlockModel final : public SquareGroupBlockModel {
 public:
  PillerBalloonBlockModel(SquarePos primaryPosition, int amount, BlockDirection direction);
  bool CheckTriggerSource(TriggeredSourceType source, int sourceId, DropItemType sourceType,
                          SquarePos ImpectedPosition) override;
  // Of all its squares.
  int LayersLeft() const;

  PillerBalloonItem Item;
  bool IgnoreTriggers = false;
};
