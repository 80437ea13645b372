#pragma once

#include <limits>

#include "engine/math/Vec.h"

// A component that knows how large its content wants to be: a picture, a text, a row. Layouts ask it, and so does a
// Rect without a size. When the answer may have changed, the component must call Layout::Changed(Object()).
class LayoutElement {
 public:
  static constexpr float kUnbounded = std::numeric_limits<float>::infinity();

  // Returns the size that the content wants if it can be up to `width` wide. That may be kUnbounded. Don't read the
  // size of the object's own Rect here, because it depends on this answer.
  virtual Vec2 PreferredSize(float width) const = 0;
  // Returns the height that the content wants if it is exactly `width` wide.
  virtual float PreferredHeight(float width) const { return PreferredSize(width).y; }

 protected:
  ~LayoutElement() = default;
};
