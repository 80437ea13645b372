/*
 * Places children in a line along x or y. Measuring and arranging share the same steps: the
 * children are asked for their lengths, then ShareOut deals with what is spare or missing along
 * the line. The x axis has to come before y, because a child's height is asked for at the width it
 * has got.
 */
#include "engine/ui/LineLayout.h"

#include "engine/ui/Column.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Row.h"

REGISTER(Row);
REGISTER(Column);

namespace {

Margins MarginsOf(const Rect& rect, int axis) {
  return rect.GetAnchors().Stretches(axis) ? rect.GetMargins() : Margins();
}

}  // namespace

void LineLayout::Describe(Description<LineLayout>& type) {
  type.Base<LayoutGroup>()
      .Field("spacing", &LineLayout::spacing)
      .Field("fill", &LineLayout::fill)
      .Field("even", &LineLayout::even)
      .Field("spread", &LineLayout::spread);
}

void LineLayout::SetSpacing(float units) {
  spacing = units;
  Changed();
}

Vec2 LineLayout::PreferredSize(float width) const {
  std::vector<Item> items = Items();
  SizeItems(items, 0, width - BothSides(padding).x, false);
  SizeItems(items, 1, kUnbounded, false);
  return Vec2(Extent(items, 0), Extent(items, 1)) + BothSides(padding);
}

float LineLayout::PreferredHeight(float width) const {
  std::vector<Item> items = Items();
  // The width is final here, so children may grow into it, and their heights are then measured at
  // those widths.
  SizeItems(items, 0, width - BothSides(padding).x, true);
  SizeItems(items, 1, kUnbounded, false);
  return Extent(items, 1) + BothSides(padding).y;
}

void LineLayout::Arrange(const Box& box) {
  const Box inner = Inset(box, padding);
  const int across = 1 - along;
  std::vector<Item> items = Items();
  for (const int axis : {0, 1}) SizeItems(items, axis, inner.Size()[axis], true);

  float leftOver = inner.Size()[along] - Extent(items, along);
  float gap = spacing;
  // With three children, 40 left over and a spacing of 10, each gap becomes 30. Nothing is left
  // over then, so the alignment has no effect along the line.
  if (spread && leftOver > 0 && items.size() > 1) gap += std::exchange(leftOver, 0) / float(items.size() - 1);
  // A column is filled from the top while y points up, so the alignment is turned round: with 30
  // left over, an align.y of 0 starts 30 lower.
  float passed = leftOver * (along == 0 ? align.x : 1 - align.y);
  for (const Item& item : items) {
    const Box lane = Inset(inner, MarginsOf(*item.rect, across));
    Vec2 corner;
    corner[along] = along == 0 ? inner.min.x + passed : inner.max.y - passed - item.size.y;
    corner[across] = lane.min[across] + (lane.Size()[across] - item.size[across]) * align[across];
    Layout::Put(*item.rect, {corner, corner + item.size});
    passed += item.size[along] + gap;
  }
}

void LineLayout::SizeItems(std::vector<Item>& items, int axis, float room, bool decided) const {
  for (Item& item : items) {
    const float own = axis == along ? room : room - BothSides(MarginsOf(*item.rect, axis))[axis];
    if (decided && Fills(item, axis)) {
      item.size[axis] = std::max(own, 0.0f);
    } else {
      item.size[axis] = axis == 0 ? item.Width(own) : item.Height(item.size.x);
    }
  }
  if (axis == along && !items.empty()) ShareOut(items, room, decided);
}

void LineLayout::ShareOut(std::vector<Item>& items, float room, bool decided) const {
  const auto count = float(items.size());
  if (even) {
    // A room of 320 with three children and a spacing of 10 gives each 100. If the room is only a
    // limit and the longest child wants 80, each gets 80.
    float length = std::max((room - spacing * (count - 1)) / count, 0.0f);
    const auto longest = std::ranges::max_element(items, {}, [&](const Item& item) { return item.size[along]; });
    if (!decided) length = std::min(length, longest->size[along]);
    for (Item& item : items) item.size[along] = length;
    return;
  }
  const float leftOver = room - Extent(items, along);
  if (leftOver > 0 && !decided) return;
  // Spare length is shared out by weight. Missing length is taken from the children that can shrink, in proportion to
  // how much longer they are than their minimum.
  const auto weightOf = [&](const Item& item) {
    // A child that stretches has weight 1 unless it has a weight of its own. When length is
    // missing, a child that is neither flexible nor yielding has weight 0 and keeps its length.
    const float flexible = item.flexible > 0 ? item.flexible : float(item.rect->GetAnchors().Stretches(along));
    const bool isKept = leftOver > 0 || (flexible == 0 && !item.yields);
    return isKept ? flexible : item.size[along] - item.min[along];
  };
  float total = 0;
  for (const Item& item : items) total += weightOf(item);
  if (total <= 0) return;
  // If 150 is missing and two children can each give up 100, each loses 75. The factor stops at
  // -1, so that no child is pushed below its minimum.
  for (Item& item : items) item.size[along] += std::max(leftOver / total, -1.0f) * weightOf(item);
}

float LineLayout::Extent(const std::vector<Item>& items, int axis) const {
  if (items.empty()) return 0;
  float sum = spacing * float(items.size() - 1);
  float most = 0;
  for (const Item& item : items) {
    sum += item.size[axis];
    most = std::max(most, item.size[axis] + BothSides(MarginsOf(*item.rect, axis))[axis]);
  }
  return axis == along ? sum : most;
}

// Length along the line isn't filled here, because ShareOut hands it out.
bool LineLayout::Fills(const Item& item, int axis) const {
  return axis != along && (fill || item.rect->GetAnchors().Stretches(axis));
}
