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

// Pulses its sprite, in white: by default between alpha 0.4 and 1, once a second.
class SpriteAlphaAnimator final : public Component {
 public:
  static void Describe(Description<SpriteAlphaAnimator>& type);

  void OnCreated() override;
  void OnUpdate() override;
  // Makes the sprite opaque white.
  void Reset();

  Curve AnimationCurve;

 private:
  void Show(float alpha);
};
