#pragma once

#include "engine/draw/Curve.h"
#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

// Bobs around its first place: by default between 5 and 10 units above it, once a second.
class PositionAnimator final : public Component {
 public:
  static void Describe(Description<PositionAnimator>& type);

  void OnCreated() override;
  void OnUpdate() override;

  // Over the game's time; values count from 0 to 1.
  Curve AnimationCurve;
  float Amount = 10;
  bool AnimateX = false;
  bool AnimateY = true;
  bool AnimateZ = false;

 private:
  Vec3 originalLocalPosition;
};
