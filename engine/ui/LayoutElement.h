#pragma once

#include <limits>

#include "engine/math/Vec.h"

// A component that knows how large its content likes to be: a picture, a text, a row. Layouts ask it, and so does a
// Rect that was given no size. Whenever the answer may have changed it calls Layout::Changed(Object()).
class LayoutElement {
 public:
  static constexpr float kUnbounded = std::numeric_limits<float>::infinity();

  // With at most `width` to spread in, which may be kUnbounded. It must not read its own Rect's size.
  virtual Vec2 PreferredSize(float width) const = 0;
  // When the width is decided.
  virtual float PreferredHeight(float width) const { return PreferredSize(width).y; }

 protected:
  ~LayoutElement() = default;
};
