#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

// Scales its object's sprite to `targetSize`, in units of the world. Does so 0.1 seconds after its start.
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
