#pragma once

#include "engine/objects/Component.h"

class Rect;

// Lays a widget that has grown too wide out once at its greatest width. For a lasting limit there is Fit's "max".
class MaxWidthConstraint final : public Component {
 public:
  static void Describe(Description<MaxWidthConstraint>& type);

  void SetWidthConstraint();

 private:
  Ref<Rect> target;
  float maxWidth = 0;
};
