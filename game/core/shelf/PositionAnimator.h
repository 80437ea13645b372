#pragma once

#include "engine/draw/Curve.h"
#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

// Moves its object up and down once a second, by default between 5 and 10 units above its first position.
class PositionAnimator final : public Component {
 public:
  static void Describe(Description<PositionAnimator>& type);

  void OnCreated() override;
  void OnUpdate() override;

  // The height over the game's time, from 0 to 1. It is multiplied by `Amount`.
  Curve AnimationCurve;
  float Amount = 10;
  bool AnimateX = false;
  bool AnimateY = true;
  bool AnimateZ = false;

 private:
  Vec3 originalLocalPosition;
};
