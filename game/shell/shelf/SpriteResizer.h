#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

// Shortly after its start, scales the sprite of its object to a size in world units.
class SpriteResizer final : public Component {
 public:
  static void Describe(Description<SpriteResizer>& type);

  // Scales the sprite again.
  void Test();

  void OnStart() override { Test(); }

 private:
  Routine Resize();

  Vec2 targetSize;
};
