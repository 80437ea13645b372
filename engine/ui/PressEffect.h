#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/objects/Component.h"

// Makes its object (or "target") smaller while a finger presses it, and lets it spring back afterwards. Uses the
// unscaled clock. If a tween or clip changes the object's scale at the same time, the two scales are multiplied.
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
  // True while the object gets smaller, false while it springs back. Getting smaller is always played to its end, so
  // that even a very short tap is visible.
  bool shrinking = false;
  float from = 1;
  float elapsed = 0;
  float factor = 1;
  bool moving = false;
  Vec3 ownScale;
  Vec3 written;
};
