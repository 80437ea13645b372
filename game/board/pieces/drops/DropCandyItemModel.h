#pragma once

#include <memory>

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/level/UniqueIncreamentalID.h"

// A piece: something that lies on a square and falls, such as a candy or a power-up. DropCandyItemModelFactory creates
// it, and its container owns it.
class DropCandyItemModel {
 public:
  explicit DropCandyItemModel(DropItemType type) : type(type) {}
  virtual ~DropCandyItemModel() = default;

  // Returns true if both are of the same kind or colour. A red candy, a red boomerang and a red balloon match each
  // other.
  virtual bool IsMatch(DropItemType dropType) const;
  bool IsMatch(const DropCandyItemModel& dropModel) const { return IsMatch(dropModel.type); }

  const int guid = UniqueIncreamentalID::GetNewId();
  const DropItemType type;
  bool isCandyMatchable = false;
  bool isCandyMovable = true;
  bool isCandySwapable = true;
  bool candyAffectedByPowerUp = true;
  bool allowShuffle = true;
  bool allowMultiColorBoosterSelection = false;
  bool IsPowerBoost = false;
  // True if the piece was a candy that a multi-colour booster has turned into a power-up.
  bool isCreatedByCombo = false;
};

using DropModelPtr = std::shared_ptr<DropCandyItemModel>;
