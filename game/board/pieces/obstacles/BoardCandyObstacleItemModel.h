#pragma once

#include <memory>

#include "game/board/core/hits/HitMemory.h"
#include "game/board/core/kinds/TriggeredSourceType.h"
#include "game/board/core/level/UniqueIncreamentalID.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

enum class ObstacleItemType;

// One layer of an obstacle. If a hit leaves another layer, a new model of the type `decreasedType` replaces this one.
// BoardCandyObstacleItemModelFactory creates the models. Their classes are in ObstacleModels.h.
class BoardCandyObstacleItemModel : public HitMemory {
 public:
  static constexpr float kUsualTriggerDelay = 0.5f;

  virtual ~BoardCandyObstacleItemModel() = default;

  // Returns whether the obstacle accepts hits from this source. It always accepts the mallet, whatever this returns.
  virtual bool CheckTriggerSource(TriggeredSourceType /*sourceType*/) const { return false; }

  const int guid = UniqueIncreamentalID::GetNewId();
  ObstacleItemType type{};
  ObstacleItemType decreasedType{};
  // How many hits the obstacle can still take. With 1 left, the next hit removes it.
  int durability = 1;
  // The obstacle with the highest priority is the top one of its square.
  int priority = 0;

  bool isStaticObstacle = false;  // stays when the square's content goes through a portal
  bool isMovableObstacle = false;
  bool isSwapableObstacle = false;
  bool ismovableOnTransporterObstacle = false;
  bool allowSame = false;  // the piece under it can still match
  bool allowMultiColorBoosterSelection = false;
  bool allowBackCarpetSpread = false;
  bool blockRocket = false;
  bool hideDrop = false;
  bool hideChocoKulfi = false;
  bool haltAnimWhenNotPrior = false;
  bool haltDropAnim = false;
  bool enableCumulativeLayerOrderBL2TR = false;  // drawn in front of obstacles further down
  bool enableCumulativeLayerOrderTL2BR = false;  // drawn in front of obstacles further up

  // The minimum time between two hits, in seconds. Hits from TriggeredSourceType::Merge ignore it, except on floor ice.
  float triggerDelay = kUsualTriggerDelay;
  int rotationValue = 0;
  // The first is the square for which the model was created; only conveyor belts update it. The second is the square of
  // the latest hit, even if the hit was refused.
  SquarePos position;
  SquarePos HitPosition;
};

using ObstacleModelPtr = std::shared_ptr<BoardCandyObstacleItemModel>;
