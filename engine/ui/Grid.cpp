/*
 * Lays out the children of a group in a grid of equal cells. PlanFor decides the cell step, the
 * number of columns and rows, and the total size. PreferredSize and Arrange both build their
 * answer from such a plan, so they agree as long as they get the same width. No plan is kept
 * between calls; the setters only store a value and report the change.
 */
#include "engine/ui/Grid.h"

#include "engine/ui/Layout.h"

REGISTER(Grid);

namespace {

// Allows for rounding errors. Otherwise a column that just fits could be lost.
constexpr float kTolerance = 0.01f;

// Rounds up, so a group that is begun counts as a whole one: 7 by 3 gives 3. `by` must be above 0.
int DivideUp(int count, int by) { return (count + by - 1) / by; }

}  // namespace

void Grid::Describe(Description<Grid>& type) {
  type.Base<LayoutGroup>()
      .Field("spacing", &Grid::spacing)
      .Field("cell", &Grid::cell)
      .Field("columns", &Grid::columns)
      .Field("rows", &Grid::rows)
      .Field("centerLast", &Grid::centerLast);
}

void Grid::SetSpacing(Vec2 units) {
  spacing = units;
  Changed();
}

void Grid::SetCell(Vec2 size) {
  cell = size;
  Changed();
}

// The other count is set to 0 here and in SetRows because PlanFor lets columns win if both are
// set.
void Grid::SetColumns(int count) {
  columns = count;
  rows = 0;
  Changed();
}

void Grid::SetRows(int count) {
  rows = count;
  columns = 0;
  Changed();
}

Vec2 Grid::PreferredSize(float width) const { return PlanFor(width - BothSides(padding).x).size + BothSides(padding); }

void Grid::Arrange(const Box& box) {
  const Box inner = Inset(box, padding);
  const Plan plan = PlanFor(inner.Width());
  // The y axis points up, so the upper edge is the lower edge of the grid plus its height. With
  // 100 units of room, a grid 60 high and align.y at 1, that is 40 + 60 = 100.
  const Vec2 upperLeft = inner.min + (inner.Size() - plan.size) * align + Vec2(0, plan.size.y);
  const int count = int(plan.items.size());
  const bool downwards = rows > 0 && columns <= 0;
  for (int i = 0; i < count; ++i) {
    const int row = downwards ? i % plan.rows : i / plan.columns;
    auto column = float(downwards ? i / plan.rows : i % plan.columns);
    // Moves the last row by half of its empty cells: 5 children in 3 columns and 2 rows leave 1
    // empty, so the shift is 0.5.
    if (centerLast && !downwards && row == plan.rows - 1) column += float(plan.rows * plan.columns - count) / 2;
    const Vec2 middle = Vec2(column, float(row)) * plan.step + (plan.step - spacing) / 2;
    Layout::Put(*plan.items[i].rect, Box::Around(upperLeft + Vec2(middle.x, -middle.y), plan.items[i].size));
  }
}

Grid::Plan Grid::PlanFor(float room) const {
  Plan plan{Items()};
  const int count = int(plan.items.size());
  // Without children, the clamp below would get an upper limit of 0, which is under its lower
  // limit of 1.
  if (count == 0) return plan;
  for (Item& item : plan.items) {
    item.size.x = cell.x > 0 ? cell.x : item.Width(kUnbounded);
    item.size.y = cell.y > 0 ? cell.y : item.Height(item.size.x);
    plan.step = {std::max(plan.step.x, item.size.x), std::max(plan.step.y, item.size.y)};
  }
  plan.step += spacing;

  // The last column needs no spacing after it, so one spacing is added to the room. Cells of 100
  // with spacing 10 fit three times into 320: 330 / 110 = 3.
  const float fitting = (room + spacing.x + kTolerance) / std::max(plan.step.x, 1.0f);
  plan.columns = columns > 0 ? columns
                 : rows > 0  ? DivideUp(count, rows)
                             : int(std::clamp(fitting, 1.0f, float(count)));
  // Fixed rows never outnumber the children: 2 children with `rows` at 5 get 2 rows.
  plan.rows = rows > 0 && columns <= 0 ? std::min(rows, count) : DivideUp(count, plan.columns);
  plan.size = Vec2(float(plan.columns), float(plan.rows)) * plan.step - spacing;
  return plan;
}
