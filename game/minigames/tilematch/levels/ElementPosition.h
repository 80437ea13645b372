/*
 * Describes a board cell by column, row and layer, and does the arithmetic that leads from one
 * cell to another. Nothing here knows the size of a board, so a step from an edge cell gives a
 * position outside it.
 */
#pragma once

#include <string>

#include "engine/objects/Description.h"
#include "engine/objects/Strings.h"

namespace tilematch {

// A cell of the board. Layer 0 is the top one. Row 0 is the lowest on the screen, so the direction `Up` leads downwards
// there.
struct ElementPosition {
  enum class Direction { Up, Right, Down, Left };

  static void Describe(Description<ElementPosition>& type) {
    type.Field("x", &ElementPosition::X).Field("y", &ElementPosition::Y).Field("layerId", &ElementPosition::LayerId);
  }
  // Board indices start at 0, so this can't be a cell. IsEmpty compares all three fields: (-1, 0,
  // 0) doesn't count as empty.
  static constexpr ElementPosition Empty() { return {-1, -1, -1}; }

  constexpr bool IsEmpty() const { return *this == Empty(); }
  constexpr bool operator==(const ElementPosition&) const = default;
  constexpr ElementPosition operator+(ElementPosition other) const {
    return {X + other.X, Y + other.Y, LayerId + other.LayerId};
  }
  constexpr ElementPosition operator-(ElementPosition other) const {
    return {X - other.X, Y - other.Y, LayerId - other.LayerId};
  }
  constexpr ElementPosition operator+(Direction direction) const {
    // Indexed by the value of Direction, so both must keep the same order. The layer stays: (2, 3,
    // 1) plus Up is (2, 2, 1).
    constexpr ElementPosition DIRECTION_OFFSET[] = {{0, -1}, {1, 0}, {0, 1}, {-1, 0}};
    return *this + DIRECTION_OFFSET[int(direction)];
  }
  constexpr ElementPosition UpNeighbourPos() const { return *this + Direction::Up; }
  constexpr ElementPosition RightNeighbourPos() const { return *this + Direction::Right; }
  constexpr ElementPosition BottomNeighbourPos() const { return *this + Direction::Down; }
  constexpr ElementPosition LeftNeighbourPos() const { return *this + Direction::Left; }
  // Leaves out the layer, so cells above one another share a hash and only operator== tells them
  // apart. X 1 and Y 2 give 3 * 4 / 2 + 2 = 8.
  constexpr int GetHashCode() const { return (X + Y) * (X + Y + 1) / 2 + Y; }
  std::string ToString() const { return Concat("(x:", X, ", y:", Y, ", layerId:", LayerId, ")"); }

  int X = 0;
  int Y = 0;
  int LayerId = 0;
};

}  // namespace tilematch
