#pragma once

#include <memory>

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/level/UniqueIncreamentalID.h"

// One falling piece. DropCandyItemModelFactory makes it; its container owns it.
class DropCandyItemModel {
 public:
  explicit DropCandyItemModel(DropItemType type) : type(type) {}
  virtual ~DropCandyItemModel() = default;

  // Whether the kind or the colour is the same: a candy, its boomerang and its balloon match each other.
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
  // A power-up that the sweep of a multi-colour combination made.
  bool isCreatedByCombo = false;
};

using DropModelPtr = std::shared_ptr<DropCandyItemModel>;
