#pragma once

#include "engine/objects/Component.h"

class Rect;

// Lets touches inside a rectangle through the cover above it in the tree, as a tutorial does for one button. The
// rectangle is its widget's, or that of "area"; with an area it may stand on the cover itself. "cover" names a cover
// that is not above it.
class TouchHole final : public Component {
 public:
  static void Describe(Description<TouchHole>& type);

  void SetArea(Rect* rect) { area = rect; }
  bool Opens(const GameObject& widget, Vec2 screenPoint) const;

 private:
  Ref<Rect> area;
  Ref<GameObject> cover;
  // Only the ellipse within the rectangle.
  bool round = false;
};
