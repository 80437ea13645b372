#pragma once

#include <array>
#include <functional>
#include <iosfwd>
#include <string>

#include "engine/math/Vec.h"

struct CandyLevelData;
class MyBoardItemSquareModel;

// A square of the board, or a step from one square to another. Columns grow to the right, rows upwards. It is a plain
// value, so equal coordinates mean the same square.
//
// A pool knows the running level's square model and area for each position. It covers the board and a margin around it.
// Other positions are allowed, but have no square model.
struct MyBoardItemSquarePosition {
  using Position = MyBoardItemSquarePosition;

  static const Position Self, Up, Down, Left, Right, TopLeft, TopRight, BottomLeft, BottomRight;
  // The first array holds Up, Down, Left and Right, in this order. The second adds TopLeft, TopRight, BottomLeft and
  // BottomRight.
  static const std::array<Position, 4> FourNeighbours;
  static const std::array<Position, 8> EightNeighbours;

  // Creates the pool for a level. `allocationOffset` is the width of the margin around the board, in squares.
  static void Init(const CandyLevelData& candyLevelData, int allocationOffset);
  static void Dispose();
  static constexpr Position New(int squareCol, int squareRow) { return {squareCol, squareRow}; }
  static bool Contains(int squareCol, int squareRow);
  // The number of positions in the pool. Every hash is below it.
  static int PoolSize();
  // Returns the nearest square. Halves are rounded to the even number: 0.5 becomes 0, and 1.5 becomes 2.
  static Position PosFromVector2(Vec2 vector);
  static int GetActiveBoardIndex(int squareCol, int squareRow, const CandyLevelData& candyLevelData);
  static float EuclideanDistanceBetween(Position a, Position b) { return a.EuclideanDistanceTo(b); }

  // The position's index in the pool, or -1 outside the pool.
  int hash() const;
  // The number of the area that holds the square, from 1 on. 0 if the board has no areas, -1 if the square is in none.
  int multiBoardIndex() const;
  // Null if the position is further out than the ring of void squares around the board.
  MyBoardItemSquareModel* squareItemModel() const;
  void SetSquareItemModel(MyBoardItemSquareModel& square) const;

  // For example "[3,-1]". Concat and logs accept a position without this call.
  std::string ToString() const;
  constexpr Vec2 ToVector2() const { return {float(SquareCol), float(SquareRow)}; }
  constexpr Vec3 ToVector3() const { return ToVector2(); }
  float Magnitude() const { return ToVector2().Length(); }
  // The direction of the step in degrees: Right is 0, Up 90, Left 180, Down -90.
  float Angle() const { return ToVector2().Angle(); }
  float EuclideanDistanceTo(Position distanceTo) const { return (distanceTo - *this).Magnitude(); }
  // The number of steps to the other square if diagonal steps are allowed.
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
