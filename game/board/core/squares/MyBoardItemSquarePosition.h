#pragma once

#include <array>
#include <functional>
#include <iosfwd>
#include <string>

#include "engine/math/Vec.h"

struct CandyLevelData;
class MyBoardItemSquareModel;

// A square of the board, or a step between squares: columns grow to the right, rows upwards. It is a plain value, so
// equal coordinates are the same square. What the running level knows of each one stands in a pool that covers the
// board and a margin; any coordinates may be asked, and beyond the pool there is nothing.
struct MyBoardItemSquarePosition {
  using Position = MyBoardItemSquarePosition;

  static const Position Self, Up, Down, Left, Right, TopLeft, TopRight, BottomLeft, BottomRight;
  // Up, Down, Left, Right; then TopLeft, TopRight, BottomLeft, BottomRight.
  static const std::array<Position, 4> FourNeighbours;
  static const std::array<Position, 8> EightNeighbours;

  // Builds the pool of a level, with a margin of so many squares on every side.
  static void Init(const CandyLevelData& candyLevelData, int allocationOffset);
  static void Dispose();
  static constexpr Position New(int squareCol, int squareRow) { return {squareCol, squareRow}; }
  static bool Contains(int squareCol, int squareRow);
  // One more than the highest hash.
  static int PoolSize();
  // Halves round to the even neighbour.
  static Position PosFromVector2(Vec2 vector);
  static int GetActiveBoardIndex(int squareCol, int squareRow, const CandyLevelData& candyLevelData);
  static float EuclideanDistanceBetween(Position a, Position b) { return a.EuclideanDistanceTo(b); }

  // The index in the pool; -1 beyond it.
  int hash() const;
  // The area, from 1 on, that holds the square; 0 on a board without areas; -1 off the board.
  int multiBoardIndex() const;
  // None beyond the ring of void squares around the board.
  MyBoardItemSquareModel* squareItemModel() const;
  void SetSquareItemModel(MyBoardItemSquareModel& square) const;

  // "[3,-1]"; Concat and logs take a position as it is.
  std::string ToString() const;
  constexpr Vec2 ToVector2() const { return {float(SquareCol), float(SquareRow)}; }
  constexpr Vec3 ToVector3() const { return ToVector2(); }
  float Magnitude() const { return ToVector2().Length(); }
  // Right is 0, Up 90, Left 180, Down -90.
  float Angle() const { return ToVector2().Angle(); }
  float EuclideanDistanceTo(Position distanceTo) const { return (distanceTo - *this).Magnitude(); }
  // In a king's moves.
  float SingleDistanceTo(Position distanceTo) const;

  constexpr Position operator+(Position step) const { return {SquareCol + step.SquareCol, SquareRow + step.SquareRow}; }
  constexpr Position operator-(Position step) const { return {SquareCol - step.SquareCol, SquareRow - step.SquareRow}; }
  constexpr Position operator*(int times) const { return {SquareCol * times, SquareRow * times}; }
  constexpr auto operator<=>(const Position&) const = default;

  int SquareCol = 0;
  int SquareRow = 0;
};

using SquarePos = MyBoardItemSquarePosition;

inline constexpr SquarePos SquarePos::Self{0, 0};
inline constexpr SquarePos SquarePos::Up{0, 1};
inline constexpr SquarePos SquarePos::Down{0, -1};
inline constexpr SquarePos SquarePos::Left{-1, 0};
inline constexpr SquarePos SquarePos::Right{1, 0};
inline constexpr SquarePos SquarePos::TopLeft{-1, 1};
inline constexpr SquarePos SquarePos::TopRight{1, 1};
inline constexpr SquarePos SquarePos::BottomLeft{-1, -1};
inline constexpr SquarePos SquarePos::BottomRight{1, -1};
inline constexpr std::array<SquarePos, 4> SquarePos::FourNeighbours{Up, Down, Left, Right};
inline constexpr std::array<SquarePos, 8> SquarePos::EightNeighbours{Up,      Down,     Left,       Right,
                                                                     TopLeft, TopRight, BottomLeft, BottomRight};

std::ostream& operator<<(std::ostream& out, SquarePos position);

template <>
struct std::hash<SquarePos> {
  size_t operator()(SquarePos position) const { return size_t(position.SquareRow) * 1021 + size_t(position.SquareCol); }
};
