#pragma once

#include "game/board/blocks/SquareGroupBlockModel.h"
#include "game/board/blocks/lines/BlockLine.h"

// The models of the long blocks. They handle their hits themselves, so their durability has no meaning. They lose one
// square after another, beginning at the far end. `templatePositions` keeps all squares that the block had at the
// start, `Item` has those that it still covers.

// The base class for blocks that become one square shorter with each accepted hit.
class ShrinkingBlockModel : public SquareGroupBlockModel {
 public:
  ShrinkingLine Item;
  // True after the last cut. The block accepts no more hits then.
  bool IgnoreTriggers = false;
  // The minimum time between two hits, in seconds.
  float TimeGap = 0;

 protected:
  ShrinkingBlockModel(SquareGroupBlockType kind, ShrinkingLine line, float timeGap);

  bool Shrink();
  // Like Shrink, but returns false if the last hit was less than `TimeGap` seconds ago.
  bool ShrinkInTurn();
};

// The wood cutter: a saw that cuts up a log. Only power-ups and the mallet hit it.
class WoodCutterBlockModel final : public ShrinkingBlockModel {
 public:
  WoodCutterBlockModel(SquarePos primaryPosition, int amount, BlockDirection direction);
  bool CheckTriggerSource(TriggeredSourceType source, int sourceId, DropItemType sourceType) override;
};

// The greedy creature. It is hit by power-ups, the mallet and matches beside it. A hit by the multi-colour booster does
// not have to wait for `TimeGap`.
class BlueCartoonBlockModel final : public ShrinkingBlockModel {
 public:
  BlueCartoonBlockModel(SquarePos primaryPosition, int amount, BlockDirection direction);
  bool CheckTriggerSource(TriggeredSourceType source, int sourceId, DropItemType sourceType) override;
};

// The balloon pillar. Each of its squares has its own layers.
class PillerBalloonBlockModel final : public SquareGroupBlockModel {
 public:
  PillerBalloonBlockModel(SquarePos primaryPosition, int amount, BlockDirection direction);
  bool CheckTriggerSource(TriggeredSourceType source, int sourceId, DropItemType sourceType,
                          SquarePos ImpectedPosition) override;
  // Returns how many layers all its squares have together.
  int LayersLeft() const;

  PillerBalloonItem Item;
  bool IgnoreTriggers = false;
};
