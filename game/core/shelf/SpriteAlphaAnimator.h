#pragma once

#include "engine/draw/Curve.h"
#include "engine/objects/Component.h"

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
