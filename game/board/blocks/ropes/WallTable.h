#pragma once

#include <map>
#include <memory>
#include <utility>

#include "game/board/core/squares/MyBoardItemSquarePosition.h"

enum class ObstacleItemType;

// A wall between two neighbouring squares.
struct WallModel {
  // True if the wall runs from left to right, so that one square is above the other.
  bool IsHorizontal() const { return primaryPosition.SquareRow != secondaryPosition.SquareRow; }
  // Returns the middle of the wall in world coordinates.
  Vec2 Middle() const;

  // The square that has the wall in the level file, and the one on the other side.
  SquarePos primaryPosition;
  SquarePos secondaryPosition;
  int durability = 1;
};

class RopeItemModel : public WallModel {
 public:
  bool isDestroyable = false;
  bool allowTriggerThrough = false;
};

class BreakableRopeItemModel : public WallModel {};

// Each of these two factories returns null for an obstacle type that is not one of its ropes.
struct RopeItemModelFactory {
  static std::shared_ptr<RopeItemModel> Create(ObstacleItemType type, SquarePos position);
};
struct BreakableRopeItemModelFactory {
  static std::shared_ptr<BreakableRopeItemModel> Create(ObstacleItemType type, SquarePos position);
};

// All walls of one kind. You can pass the two squares of a wall in any order.
class WallTable {
 public:
  // Returns false if `wall` is null, or if there already is a wall between its squares.
  bool Add(const std::shared_ptr<WallModel>& wall);
  void Remove(const WallModel& wall) { walls.erase(SideOf(wall.primaryPosition, wall.secondaryPosition)); }
  void Clear() { walls.clear(); }

  std::shared_ptr<WallModel> Between(SquarePos a, SquarePos b) const;
  // Whether walls block the way from `a` to `b`. Diagonal neighbours are blocked if both ways around the corner are.
  // Squares that are not neighbours are never blocked.
  bool Blocks(SquarePos a, SquarePos b) const;

 private:
  using Side = std::pair<SquarePos, SquarePos>;

  static Side SideOf(SquarePos a, SquarePos b) { return a < b ? Side(a, b) : Side(b, a); }
  bool Has(SquarePos a, SquarePos b) const { return walls.contains(SideOf(a, b)); }

  std::map<Side, std::shared_ptr<WallModel>> walls;
};
