#pragma once

#include <memory>

#include "game/board/core/hits/HitMemory.h"
#include "game/board/core/kinds/TriggeredSourceType.h"
#include "game/board/core/level/UniqueIncreamentalID.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

enum class ObstacleItemType;

// One layer of an obstacle on one square. A hit that does not remove it puts a new model of `decreasedType` in its
// place. BoardCandyObstacleItemModelFactory makes them; ObstacleModels.h has the families.
class BoardCandyObstacleItemModel : public HitMemory {
 public:
  static constexpr float kUsualTriggerDelay = 0.5f;

  virtual ~BoardCandyObstacleItemModel() = default;

  // The hit rule lets the mallet through whatever this says.
  virtual bool CheckTriggerSource(TriggeredSourceType /*sourceType*/) const { return false; }

  const int guid = UniqueIncreamentalID::GetNewId();
  ObstacleItemType type{};
  ObstacleItemType decreasedType{};
  // A hit that finds 1 removes it.
  int durability = 1;
  // The highest of a square is on top.
  int priority = 0;

  bool isStaticObstacle = false;  // stays when the square's content leaves through a portal
  bool isMovableObstacle = false;
  bool isSwapableObstacle = false;
  bool ismovableOnTransporterObstacle = false;
  bool allowSame = false;  // the piece under it can still be matched
  bool allowMultiColorBoosterSelection = false;
  bool allowBackCarpetSpread = false;
  bool blockRocket = false;
  bool hideDrop = false;
  bool hideChocoKulfi = false;
  bool haltAnimWhenNotPrior = false;
  bool haltDropAnim = false;
  bool enableCumulativeLayerOrderBL2TR = false;  // the drawing order grows from the bottom left to the top right
  bool enableCumulativeLayerOrderTL2BR = false;

  // The shortest time between two hits of one move.
  float triggerDelay = kUsualTriggerDelay;
  int rotationValue = 0;
  // The square that it was made for, and that of the latest attempt to hit it.
  SquarePos position;
  SquarePos HitPosition;
};

using ObstacleModelPtr = std::shared_ptr<BoardCandyObstacleItemModel>;
