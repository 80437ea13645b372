#pragma once

#include <vector>

#include "engine/ui/Anchors.h"
#include "engine/ui/Fit.h"
#include "engine/ui/LayoutElement.h"

class Rect;

// The base of Row, Column and Grid. Places the active children that are widgets, and takes no notice of their scale.
// While the layout is disabled, the children stay where they are.
class LayoutGroup : public LayoutSetting, public LayoutElement {
 public:
  static void Describe(Description<LayoutGroup>& type);
  // The first returns the enabled layout on the object. The second returns the one that places `child`. Both return
  // null if there is none.
  static LayoutGroup* Of(const GameObject& object);
  static LayoutGroup* Arranging(const GameObject& child);

  // Sets where the children are placed if they don't fill the layout.
  void SetAlign(Vec2 spot);

  // Places the children. `box` is the rectangle of the layout's own widget.
  virtual void Arrange(const Box& box) = 0;

 protected:
  // A child that the layout places, with the settings from its LayoutItem.
  struct Item {
    float Width(float room) const;
    float Height(float width) const;

    Rect* rect;
    float flexible = 0;
    bool yields = false;
    Vec2 min;
    Vec2 preferred{-1, -1};
    // The size that the layout gives this child.
    Vec2 size;
  };

  std::vector<Item> Items() const;

  Margins padding;
  Spot align;
  bool reverse = false;
};
