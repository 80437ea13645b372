#pragma once

#include "engine/ui/LayoutGroup.h"

// A grid of equal cells, which can begin at any corner. If the last line isn't full, it is aligned on its own. For rows
// that begin at the upper left, use Grid with "centerLast" instead.
class CustomGridLayoutGroup final : public LayoutGroup {
 public:
  NAMED_ENUM_IN_CLASS(Corner, UpperLeft = 0, UpperRight = 1, LowerLeft = 2, LowerRight = 3);
  NAMED_ENUM_IN_CLASS(Axis, Horizontal = 0, Vertical = 1);
  NAMED_ENUM_IN_CLASS(Constraint, Flexible = 0, FixedColumnCount = 1, FixedRowCount = 2);

  static void Describe(Description<CustomGridLayoutGroup>& type);

  Vec2 PreferredSize(float width) const override;
  void Arrange(const Box& box) override;

 private:
  // The number of columns and the number of rows.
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
