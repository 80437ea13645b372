#pragma once

#include "engine/objects/Component.h"

class Rect;

// SetWidthConstraint makes a widget `maxWidth` wide if it is wider than that. The next layout can widen it again. For a
// lasting limit, use "max" of the component Fit.
class MaxWidthConstraint final : public Component {
 public:
  static void Describe(Description<MaxWidthConstraint>& type);

  void SetWidthConstraint();

 private:
  Ref<Rect> target;
  float maxWidth = 0;
};
