#pragma once

#include <memory>
#include <vector>

#include "game/board/pieces/drops/DropCandyItemModel.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemModel.h"

// Everything that lies on a square and moves together: at most one piece, and a stack of obstacles.
class DropCandyItemContainerModel {
 public:
  bool HasDropItem() const { return dropItemModel != nullptr; }
  bool HasObstacleItem() const { return !obstaclesItemModel.empty(); }
  // These three return true if every obstacle on the square may be moved: by gravity, by the player, or by a conveyor
  // belt. They also return true if there is no obstacle.
  bool CanMoveObstacleItem() const;
  bool IsSwapableItem() const;
  bool CanMoveObstacleItemOnTransporterObstacleItem() const;
  bool AllowBackCarpetSpread() const { return allowBackCarpetSpread; }
  const ObstacleModelPtr& GetPriorObstacleItem() const { return priorObstacle; }

  // These three change the stack of obstacles and update `priorObstacle`. Null is not added. ReplaceObstacleModelItem
  // puts the new obstacle at the end of the stack.
  void AddObstacleModelItem(ObstacleModelPtr model);
  void RemoveObstacleModelItem(ObstacleModelPtr model);
  void ReplaceObstacleModelItem(ObstacleModelPtr oldModel, ObstacleModelPtr newModel);
  void RefreshPriorObstacleItem();

  const int guid = UniqueIncreamentalID::GetNewId();
  DropModelPtr dropItemModel;
  std::vector<ObstacleModelPtr> obstaclesItemModel;
  // True if the content lies still, false while it falls.
  bool stable = false;
  bool blockSwap = false;
  // The top obstacle, which takes the hits. It is the one with the highest priority, or the first of several.
  ObstacleModelPtr priorObstacle;
  bool allowBackCarpetSpread = true;

 private:
  bool AllObstacles(bool BoardCandyObstacleItemModel::* flag) const;
};

using ContainerModelPtr = std::shared_ptr<DropCandyItemContainerModel>;
