#pragma once

#include "game/board/pieces/drops/DropCandyItemModel.h"

// A piece that has a colour, and matches others of the same colour.
class ColoredDropModel : public DropCandyItemModel {
 public:
  explicit ColoredDropModel(DropItemType type) : DropCandyItemModel(type) {
    isCandyMatchable = allowMultiColorBoosterSelection = true;
  }
};

// A piece that matches nothing, not even its own kind. A shuffle leaves it on its square.
class UnmatchedDropModel : public DropCandyItemModel {
 public:
  explicit UnmatchedDropModel(DropItemType type) : DropCandyItemModel(type) { allowShuffle = false; }

  using DropCandyItemModel::IsMatch;
  bool IsMatch(DropItemType) const override { return false; }
};

class MyPowerBoostDropItemModel final : public UnmatchedDropModel {
 public:
  explicit MyPowerBoostDropItemModel(DropItemType type) : UnmatchedDropModel(type) {
    allowMultiColorBoosterSelection = IsPowerBoost = true;
  }
};

// A piece that the player must bring to an exit or set free. Power-ups do not affect it.
class CollectibleDropModel : public UnmatchedDropModel {
 public:
  explicit CollectibleDropModel(DropItemType type) : UnmatchedDropModel(type) { candyAffectedByPowerUp = false; }
};

struct SimpleColorsDropModel final : ColoredDropModel {
  using ColoredDropModel::ColoredDropModel;
};

struct BoomerangDropModel final : ColoredDropModel {
  using ColoredDropModel::ColoredDropModel;
};

struct BalloonDropModel final : ColoredDropModel {
  using ColoredDropModel::ColoredDropModel;
};

struct BlueCupDropModel final : CollectibleDropModel {
  using CollectibleDropModel::CollectibleDropModel;
};

struct PinkFruitDropModel final : CollectibleDropModel {
  using CollectibleDropModel::CollectibleDropModel;
};

struct PenguineDropModel final : CollectibleDropModel {
  using CollectibleDropModel::CollectibleDropModel;
};

struct LeafTeddyBearDropModel final : CollectibleDropModel {
  using CollectibleDropModel::CollectibleDropModel;
};
