#pragma once

#include "engine/objects/Component.h"

class Rect;

// Lets touches through a cover inside a rectangle, as a tutorial does for one button. The cover is any widget above
// this one in the tree, or the widget that "cover" names. The rectangle is that of this widget, or of the one that
// "area" names. If there is an "area", this component can also be on the cover itself.
class TouchHole final : public Component {
 public:
  static void Describe(Description<TouchHole>& type);

  void SetArea(Rect* rect) { area = rect; }
  bool Opens(const GameObject& widget, Vec2 screenPoint) const;

 private:
  Ref<Rect> area;
  Ref<GameObject> cover;
  // Only the ellipse in the rectangle lets touches through.
  bool round = false;
};
