#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

class Image;

// Scrolls the pattern of a picture while it is enabled, in tiles a real second.
class RawImageAnimation final : public Component {
 public:
  static void Describe(Description<RawImageAnimation>& type);

  void OnUpdate() override;

 private:
  Ref<Image> imag;
  Vec2 moveSpeedForAxis{1, 1};
};
