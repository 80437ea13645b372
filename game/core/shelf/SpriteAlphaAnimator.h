#pragma once

#include "engine/draw/Curve.h"
#include "engine/objects/Component.h"

// Makes its object's sprite white, and fades it once a second, by default between alpha 0.4 and 1.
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
