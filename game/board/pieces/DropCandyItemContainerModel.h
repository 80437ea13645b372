#pragma once

#include <memory>
#include <vector>

#include "game/board/pieces/drops/DropCandyItemModel.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemModel.h"

// All that lies on a square and travels together: at most one piece, and a stack of obstacles.
class DropCandyItemContainerModel {
 public:
  bool HasDropItem() const { return dropItemModel != nullptr; }
  bool HasObstacleItem() const { return !obstaclesItemModel.empty(); }
  // Whether every obstacle allows it; true without any.
  bool CanMoveObstacleItem() const;
  bool IsSwapableItem() const;
  bool CanMoveObstacleItemOnTransporterObstacleItem() const;
  bool AllowBackCarpetSpread() const { return allowBackCarpetSpread; }
  const ObstacleModelPtr& GetPriorObstacleItem() const { return priorObstacle; }

  // Adding, removing and replacing keep the top obstacle up to date. No model is not stacked; a replacement goes to the
  // end of the stack.
  void AddObstacleModelItem(ObstacleModelPtr model);
  void RemoveObstacleModelItem(ObstacleModelPtr model);
  void ReplaceObstacleModelItem(ObstacleModelPtr oldModel, ObstacleModelPtr newModel);
  void RefreshPriorObstacleItem();

  const int guid = UniqueIncreamentalID::GetNewId();
  DropModelPtr dropItemModel;
  std::vector<ObstacleModelPtr> obstaclesItemModel;
  // The content is at rest.
  bool stable = false;
  bool blockSwap = false;
  // The one that hits reach: the first with the highest priority.
  ObstacleModelPtr priorObstacle;
  bool allowBackCarpetSpread = true;

 private:
  bool AllObstacles(bool BoardCandyObstacleItemModel::* flag) const;
};

using ContainerModelPtr = std::shared_ptr<DropCandyItemContainerModel>;
