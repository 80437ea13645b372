#pragma once

#include "engine/ui/LayoutGroup.h"

// Places its children in equal cells, row by row from the upper left. If the number of rows is fixed, column by column.
class Grid final : public LayoutGroup {
 public:
  static void Describe(Description<Grid>& type);

  Grid() { align = {0.5f, 1}; }

  void SetSpacing(Vec2 units);
  // Sets the size of the cells, which the children take too. On an axis where it is 0, a cell is as large as the
  // largest child, and the children keep their sizes.
  void SetCell(Vec2 size);
  // These two fix the number of columns or rows. If you call neither, the grid has as many columns as fit.
  void SetColumns(int count);
  void SetRows(int count);

  Vec2 PreferredSize(float width) const override;
  void Arrange(const Box& box) override;

 private:
  struct Plan {
    std::vector<Item> items;
    Vec2 step;
    int columns = 0;
    int rows = 0;
    Vec2 size;
  };

  Plan PlanFor(float room) const;

  Vec2 spacing;
  Vec2 cell;
  int columns = 0;
  int rows = 0;
  // If the last row isn't full, it is in the middle.
  bool centerLast = false;
};
