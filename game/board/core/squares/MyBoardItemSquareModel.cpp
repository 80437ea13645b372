/*
 * Answers whether a square's contents can move or be swapped, by combining the rules of its
 * obstacles and its piece.
 */
#include "game/board/core/squares/MyBoardItemSquareModel.h"

#include <algorithm>

#include "game/board/core/level/BoardRoles.h"

bool MyBoardItemSquareModel::CanMoveItem() const {
  // With an obstacle present, the piece's own flag isn't asked.
  if (HasObstacleItem()) return container->CanMoveObstacleItem();
  return HasDropItem() && DropItem()->isCandyMovable;
}

bool MyBoardItemSquareModel::CanMoveItemTransporterObstacleItem() const {
  if (IsEmpty()) return true;
  // Here both must agree: a piece that can't move holds its obstacle back.
  return container->CanMoveObstacleItemOnTransporterObstacleItem() && (!HasDropItem() || DropItem()->isCandyMovable);
}

bool MyBoardItemSquareModel::IsSwapableItem() const {
  if (!IsPlayable()) return false;
  // A playable empty square counts as swappable.
  if (IsEmpty()) return true;
  return !container->blockSwap && container->IsSwapableItem() && (!HasDropItem() || DropItem()->isCandySwapable);
}

bool MyBoardItemSquareModel::HasRedBugOnCandy() const {
  const auto* const views = FindRole<I_PieceViews>();
  return HasDropItem() && views && views->IsLadyBugOn(*this);
}

bool MyBoardItemSquareModel::HasAnyObstacleItemType(std::span<const ObstacleItemType> obstacleTypeList) const {
  // A square without a container, or an empty list of types, gives false.
  return container && std::ranges::any_of(container->obstaclesItemModel, [&](const auto& obstacle) {
           return std::ranges::find(obstacleTypeList, obstacle->type) != obstacleTypeList.end();
         });
}
