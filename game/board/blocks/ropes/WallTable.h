#pragma once

#include <map>
#include <memory>
#include <utility>

#include "game/board/core/squares/MyBoardItemSquarePosition.h"

enum class ObstacleItemType;

// A wall along the side that two squares share.
struct WallModel {
  // The wall runs from left to right, between two rows.
  bool IsHorizontal() const { return primaryPosition.SquareRow != secondaryPosition.SquareRow; }
  // In the world.
  Vec2 Middle() const;

  // The square whose record names it, and the one across.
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

// A factory gives none for a type of another family.
struct RopeItemModelFactory {
  static std::shared_ptr<RopeItemModel> Create(ObstacleItemType type, SquarePos position);
};
struct BreakableRopeItemModelFactory {
  static std::shared_ptr<BreakableRopeItemModel> Create(ObstacleItemType type, SquarePos position);
};

// The walls of one kind, found from either of their squares.
class WallTable {
 public:
  // False for none, and when that side has a wall already.
  bool Add(const std::shared_ptr<WallModel>& wall);
  void Remove(const WallModel& wall) { walls.erase(SideOf(wall.primaryPosition, wall.secondaryPosition)); }
  void Clear() { walls.clear(); }

  std::shared_ptr<WallModel> Between(SquarePos a, SquarePos b) const;
  // Diagonal neighbours are parted when both ways round the corner are. Squares further apart never are.
  bool Blocks(SquarePos a, SquarePos b) const;

 private:
  using Side = std::pair<SquarePos, SquarePos>;

  static Side SideOf(SquarePos a, SquarePos b) { return a < b ? Side(a, b) : Side(b, a); }
  bool Has(SquarePos a, SquarePos b) const { return walls.contains(SideOf(a, b)); }

  std::map<Side, std::shared_ptr<WallModel>> walls;
};
