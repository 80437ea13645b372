#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

// Keeps its object at the position of `Target` plus `Offset`.
class TargetObjFollower final : public Component {
 public:
  static void Describe(Description<TargetObjFollower>& type);

  void OnUpdate() override;

  Ref<GameObject> Target;
  // In world units.
  Vec3 Offset;
};
