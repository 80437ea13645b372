#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

// Sticks to its target, while it has one.
class TargetObjFollower final : public Component {
 public:
  static void Describe(Description<TargetObjFollower>& type);

  void OnUpdate() override;

  Ref<GameObject> Target;
  // In the world.
  Vec3 Offset;
};
