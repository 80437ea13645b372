#pragma once

#include "engine/ui/LayoutGroup.h"

// Children one after the other, each at its own size. One that stretches across the line fills it within its margins;
// one that stretches along the line, or is flexible, shares the length that is left over or missing.
class LineLayout : public LayoutGroup {
 public:
  static void Describe(Description<LineLayout>& type);

  float Spacing() const { return spacing; }
  void SetSpacing(float units);

  Vec2 PreferredSize(float width) const override;
  float PreferredHeight(float width) const override;
  void Arrange(const Box& box) override;

 protected:
  explicit LineLayout(int along) : along(along) {}

 private:
  // `room` may be unbounded. Unless it is `decided`, nothing grows to fill it.
  void SizeItems(std::vector<Item>& items, int axis, float room, bool decided) const;
  void ShareOut(std::vector<Item>& items, float room, bool decided) const;
  float Extent(const std::vector<Item>& items, int axis) const;
  bool Fills(const Item& item, int axis) const;

  int along;
  float spacing = 0;
  // All children fill the line across; all are equally long; what is left over goes into the gaps.
  bool fill = false;
  bool even = false;
  bool spread = false;
};
