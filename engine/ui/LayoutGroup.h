#pragma once

#include <vector>

#include "engine/ui/Anchors.h"
#include "engine/ui/Fit.h"
#include "engine/ui/LayoutElement.h"

class Rect;

// The base of Row, Column and Grid: places the active children that are widgets. Their scale does not count. While it
// is disabled they stay where they are.
class LayoutGroup : public LayoutSetting, public LayoutElement {
 public:
  static void Describe(Description<LayoutGroup>& type);
  // The enabled layout on the object, and the one that places the object.
  static LayoutGroup* Of(const GameObject& object);
  static LayoutGroup* Arranging(const GameObject& child);

  // Where the children stand when they do not fill it.
  void SetAlign(Vec2 spot);

  // `box` is its widget's rectangle.
  virtual void Arrange(const Box& box) = 0;

 protected:
  // A child with what its LayoutItem says.
  struct Item {
    float Width(float room) const;
    float Height(float width) const;

    Rect* rect;
    float flexible = 0;
    bool yields = false;
    Vec2 min;
    Vec2 preferred{-1, -1};
    // Filled in by the layout.
    Vec2 size;
  };

  std::vector<Item> Items() const;

  Margins padding;
  Spot align;
  bool reverse = false;
};
