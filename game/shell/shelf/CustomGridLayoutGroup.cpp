/*
 * Places children of equal size in lines, either rows or columns, from a chosen corner.
 * PreferredSize and Arrange both rely on CountsFor for the number of columns and rows, so a change
 * there affects measuring and placing alike. Index 0 stands for x and 1 for y throughout, which
 * lets one piece of code serve both axes.
 */
#include "game/shell/shelf/CustomGridLayoutGroup.h"

#include <algorithm>

#include "engine/ui/Layout.h"

REGISTER(CustomGridLayoutGroup);

namespace {

// Added to the room when counting how many cells fit. Otherwise a rounding error could drop a cell that fits exactly.
constexpr float kTolerance = 0.001f;

// Rounds up, so a partly filled line counts: 7 children with 3 in a line give (7 + 2) / 3 = 3
// lines. `inALine` must be at least 1.
int LinesFor(int children, int inALine) { return (children + inALine - 1) / inALine; }

}  // namespace

void CustomGridLayoutGroup::Describe(Description<CustomGridLayoutGroup>& type) {
  type.Base<LayoutGroup>()
      .Field("cell", &CustomGridLayoutGroup::cell)
      .Field("spacing", &CustomGridLayoutGroup::spacing)
      .Field("startCorner", &CustomGridLayoutGroup::startCorner)
      .Field("startAxis", &CustomGridLayoutGroup::startAxis)
      .Field("constraint", &CustomGridLayoutGroup::constraint)
      .Field("constraintCount", &CustomGridLayoutGroup::constraintCount);
}

Vec2 CustomGridLayoutGroup::PreferredSize(float width) const {
  const int children = int(Items().size());
  // CountsFor needs at least one child, because it clamps between 1 and the number of children.
  if (children == 0) return BothSides(padding);
  // The height is unbounded here, so a Flexible grid that fills columns first puts all its
  // children in one column.
  const Counts counts = CountsFor(children, {width - BothSides(padding).x, kUnbounded});
  return Vec2(BlockLength(0, counts[0]), BlockLength(1, counts[1])) + BothSides(padding);
}

void CustomGridLayoutGroup::Arrange(const Box& box) {
  const std::vector<Item> items = Items();
  const int children = int(items.size());
  if (children == 0) return;
  const Box inner = Inset(box, padding);
  const Counts counts = CountsFor(children, inner.Size());
  const int along = int(startAxis);
  const int inALine = counts[along];
  // Says for x and then for y whether places count up from the low end. The lower corners are the
  // low end of y, and the test for them relies on the order of the values in Corner.
  const bool startsLow[] = {startCorner == Corner::UpperLeft || startCorner == Corner::LowerLeft,
                            startCorner >= Corner::LowerLeft};
  for (int i = 0; i < children; ++i) {
    const int line = i / inALine;
    Vec2 corner;
    for (const int axis : {0, 1}) {
      // The last line counts only the cells it really has, so it is aligned by its own length.
      // With 5 children and 3 in a line, the second line is 2 cells long.
      const int cells = axis == along ? std::min(inALine, children - line * inALine) : counts[axis];
      const int place = axis == along ? i % inALine : line;
      const float start = inner.min[axis] + (inner.Size()[axis] - BlockLength(axis, cells)) * align[axis];
      // From a high corner the places are mirrored: in a line of 3 cells, place 0 goes to position
      // 2.
      corner[axis] = start + float(startsLow[axis] ? place : cells - 1 - place) * (cell[axis] + spacing[axis]);
    }
    Layout::Put(*items[i].rect, {corner, corner + cell});
  }
}

CustomGridLayoutGroup::Counts CustomGridLayoutGroup::CountsFor(int children, Vec2 room) const {
  const int along = int(startAxis);
  const float step = cell[along] + spacing[along];
  int inALine = std::max(constraintCount, 1);
  if (constraint == Constraint::Flexible) {
    // A line of n cells has only n - 1 gaps, so one spacing is added to the room. For cells of
    // 100, spacing 10 and room 320, 330 / 110 gives 3 cells. A step of 0 or less can't be divided
    // by and puts all children in one line.
    const float fitting = step > 0 ? (room[along] + spacing[along] + kTolerance) / step : float(children);
    inALine = int(std::clamp(fitting, 1.0f, float(children)));
  } else if ((constraint == Constraint::FixedColumnCount) != (startAxis == Axis::Horizontal)) {
    // Here the constraint fixes the number of lines, not the length of a line, so the length is
    // derived from it. With 5 children, 4 fixed columns and a vertical axis, each column gets 2
    // cells, which fills only 3 columns.
    inALine = LinesFor(children, inALine);
  }
  Counts counts{};
  counts[along] = std::min(inALine, children);
  counts[1 - along] = LinesFor(children, inALine);
  return counts;
}
