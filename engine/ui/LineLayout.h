#pragma once

#include "engine/ui/LayoutGroup.h"

// The base of Row and Column. Places the children one after the other, each at its own size, with two exceptions. A
// child that stretches across the line fills it, less its margins. A child that stretches along the line, or is
// flexible, gets a part of the spare length, and shrinks if length is missing.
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
  // Works out the lengths of all items on one axis. If `decided` is false, `room` is only an upper limit, which may be
  // unbounded: then no item grows to fill it.
  void SizeItems(std::vector<Item>& items, int axis, float room, bool decided) const;
  void ShareOut(std::vector<Item>& items, float room, bool decided) const;
  float Extent(const std::vector<Item>& items, int axis) const;
  bool Fills(const Item& item, int axis) const;

  int along;
  float spacing = 0;
  // `fill`: all children fill the line across.
  // `even`: all children are equally long.
  // `spread`: spare length goes into the gaps between the children.
  bool fill = false;
  bool even = false;
  bool spread = false;
};
