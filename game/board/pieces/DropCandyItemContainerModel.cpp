/*
 * Keeps the stack of obstacles and two values derived from it, `priorObstacle` and
 * `allowBackCarpetSpread`. Adding, removing and replacing all end in RefreshPriorObstacleItem, so
 * code that changes the public list or a priority directly must call it too. The movement
 * questions are not stored: they read the obstacles' flags at each call.
 */
#include "game/board/pieces/DropCandyItemContainerModel.h"

#include <algorithm>

bool DropCandyItemContainerModel::CanMoveObstacleItem() const {
  return AllObstacles(&BoardCandyObstacleItemModel::isMovableObstacle);
}

bool DropCandyItemContainerModel::IsSwapableItem() const {
  return AllObstacles(&BoardCandyObstacleItemModel::isSwapableObstacle);
}

bool DropCandyItemContainerModel::CanMoveObstacleItemOnTransporterObstacleItem() const {
  return AllObstacles(&BoardCandyObstacleItemModel::ismovableOnTransporterObstacle);
}

void DropCandyItemContainerModel::AddObstacleModelItem(ObstacleModelPtr model) {
  if (model) obstaclesItemModel.push_back(std::move(model));
  RefreshPriorObstacleItem();
}

void DropCandyItemContainerModel::RemoveObstacleModelItem(ObstacleModelPtr model) {
  // Erases only the first match. A model that is not in the stack changes nothing, so
  // ReplaceObstacleModelItem then simply adds the new one.
  const auto found = std::ranges::find(obstaclesItemModel, model);
  if (found != obstaclesItemModel.end()) obstaclesItemModel.erase(found);
  RefreshPriorObstacleItem();
}

void DropCandyItemContainerModel::ReplaceObstacleModelItem(ObstacleModelPtr oldModel, ObstacleModelPtr newModel) {
  RemoveObstacleModelItem(std::move(oldModel));
  AddObstacleModelItem(std::move(newModel));
}

void DropCandyItemContainerModel::RefreshPriorObstacleItem() {
  priorObstacle = nullptr;
  for (const ObstacleModelPtr& obstacle : obstaclesItemModel) {
    // The comparison is strict, so priorities 1, 3, 3 choose the second obstacle. The bar starts
    // at -1: priority 0 can be chosen, a negative one cannot.
    if (obstacle->priority > (priorObstacle ? priorObstacle->priority : -1)) priorObstacle = obstacle;
  }
  allowBackCarpetSpread = AllObstacles(&BoardCandyObstacleItemModel::allowBackCarpetSpread);
}

bool DropCandyItemContainerModel::AllObstacles(bool BoardCandyObstacleItemModel::* flag) const {
  return std::ranges::all_of(obstaclesItemModel,
                             [flag](const ObstacleModelPtr& obstacle) { return (*obstacle).*flag; });
}
