#pragma once

#include "engine/ui/LayoutGroup.h"

// A grid of equal cells whose last line is aligned by itself, and which may begin at any corner. For rows from the
// upper left, Grid with "centerLast" does the same.
class CustomGridLayoutGroup final : public LayoutGroup {
 public:
  NAMED_ENUM_IN_CLASS(Corner, UpperLeft = 0, UpperRight = 1, LowerLeft = 2, LowerRight = 3);
  NAMED_ENUM_IN_CLASS(Axis, Horizontal = 0, Vertical = 1);
  NAMED_ENUM_IN_CLASS(Constraint, Flexible = 0, FixedColumnCount = 1, FixedRowCount = 2);

  static void Describe(Description<CustomGridLayoutGroup>& type);

  Vec2 PreferredSize(float width) const override;
  void Arrange(const Box& box) override;

 private:
  // Columns and rows.
  using Counts = std::array<int, 2>;

  Counts CountsFor(int children, Vec2 room) const;
  float BlockLength(int axis, int cells) const { return float(cells) * (cell[axis] + spacing[axis]) - spacing[axis]; }

  Vec2 cell{100, 100};
  Vec2 spacing;
  Corner startCorner = Corner::UpperLeft;
  Axis startAxis = Axis::Horizontal;
  Constraint constraint = Constraint::Flexible;
  int constraintCount = 2;
};
