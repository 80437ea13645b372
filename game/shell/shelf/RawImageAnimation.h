#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

class Image;

// Scrolls the pattern of a tiled picture as long as this component is enabled. The speed is in tiles per second, and
// the time scale doesn't change it.
class RawImageAnimation final : public Component {
 public:
  static void Describe(Description<RawImageAnimation>& type);

  void OnUpdate() override;

 private:
  Ref<Image> imag;
  Vec2 moveSpeedForAxis{1, 1};
};
