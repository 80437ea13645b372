#pragma once

#include "engine/ui/LayoutGroup.h"

// Children in equal cells, row by row from the upper left; with a fixed number of rows, column by column.
class Grid final : public LayoutGroup {
 public:
  static void Describe(Description<Grid>& type);

  Grid() { align = {0.5f, 1}; }

  void SetSpacing(Vec2 units);
  // On an axis where it is 0 the cells are as large as the largest child, and the children keep their sizes.
  void SetCell(Vec2 size);
  // With neither, as many columns as fit.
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
  // A last row that is not full stands in the middle.
  bool centerLast = false;
};
