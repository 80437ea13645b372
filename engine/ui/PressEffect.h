#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/objects/Component.h"

// Shrinks its object (or "target") under a finger and lets it spring back, on the unscaled clock. It multiplies
// whatever scale a tween or clip gives the object meanwhile.
class PressEffect final : public Component, public PointerTarget {
 public:
  static void Describe(Description<PressEffect>& type);

  void OnPressed(const Touch& touch) override;
  void OnReleased(const Touch& touch) override;
  void OnEntered(const Touch& touch) override;
  void OnLeft(const Touch& touch) override;
  void OnLateUpdate() override;
  void OnDisabled() override;

 private:
  void SetDown(bool on);
  void Begin(bool toShrink);
  void Apply(float newFactor);

  Ref<GameObject> target;
  float scale = 0.94f;

  bool held = false;
  bool down = false;
  // The motion that runs: a press is always played to its end, so that the shortest tap shows.
  bool shrinking = false;
  float from = 1;
  float elapsed = 0;
  float factor = 1;
  bool moving = false;
  Vec3 ownScale;
  Vec3 written;
};
