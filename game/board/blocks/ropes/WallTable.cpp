/*
 * Makes rope models from obstacle types and keeps them in a table with one wall for each side. The
 * factories turn a type into the two squares that the rope parts, and Add files it under that
 * pair. Blocks answers for straight and diagonal steps from the same entries.
 */
#include "game/board/blocks/ropes/WallTable.h"

#include <cstdlib>

#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/squares/MyBoardManager.h"

namespace {

// The steps from a square to the one behind its wall, in the order of the obstacle types: RopeLeft, RopeRight, RopeUp,
// RopeDown.
constexpr SquarePos kAcross[] = {SquarePos::Left, SquarePos::Right, SquarePos::Up, SquarePos::Down};

template <class Model>
std::shared_ptr<Model> MakeWall(ObstacleItemType type, ObstacleItemType left, SquarePos position) {
  // The four types of a kind must follow each other in the order of kAcross. RopeRight gives 1, so
  // the second square is the one to the right. Types outside the four give null.
  const int side = int(type) - int(left);
  if (side < 0 || side >= std::ssize(kAcross)) return nullptr;
  const auto wall = std::make_shared<Model>();
  wall->primaryPosition = position;
  wall->secondaryPosition = position + kAcross[side];
  return wall;
}

}  // namespace

Vec2 WallModel::Middle() const {
  const MyBoardManager& board = *MyBoardManager::Instance;
  return (board.SquarePositionToRealGlobalPosition(primaryPosition) +
          board.SquarePositionToRealGlobalPosition(secondaryPosition)) /
         2;
}

std::shared_ptr<RopeItemModel> RopeItemModelFactory::Create(ObstacleItemType type, SquarePos position) {
  return MakeWall<RopeItemModel>(type, ObstacleItemType::RopeLeft, position);
}

std::shared_ptr<BreakableRopeItemModel> BreakableRopeItemModelFactory::Create(ObstacleItemType type,
                                                                              SquarePos position) {
  return MakeWall<BreakableRopeItemModel>(type, ObstacleItemType::BreakableRopeLeft, position);
}

bool WallTable::Add(const std::shared_ptr<WallModel>& wall) {
  // Null is refused, and emplace keeps a wall that is already on this side.
  return wall && walls.emplace(SideOf(wall->primaryPosition, wall->secondaryPosition), wall).second;
}

std::shared_ptr<WallModel> WallTable::Between(SquarePos a, SquarePos b) const {
  const auto found = walls.find(SideOf(a, b));
  return found == walls.end() ? nullptr : found->second;
}

bool WallTable::Blocks(SquarePos a, SquarePos b) const {
  const SquarePos step = b - a;
  if (std::abs(step.SquareCol) > 1 || std::abs(step.SquareRow) > 1) return false;
  if (step.SquareCol == 0 || step.SquareRow == 0) return Has(a, b);
  // A diagonal way is shut when both ways round are shut. From (0, 0) to (1, 1), a wall between
  // (0, 0) and (0, 1) still leaves the way over (1, 0); a second one between (1, 0) and (1, 1)
  // shuts that too.
  const auto isShut = [&](SquarePos corner) { return Has(a, corner) || Has(corner, b); };
  return isShut({a.SquareCol, b.SquareRow}) && isShut({b.SquareCol, a.SquareRow});
}
