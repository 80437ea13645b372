#pragma once

#include "engine/draw/SubtreeEffect.h"
#include "engine/objects/Component.h"

// Fades or locks its object and everything below it as one. If a group is inside another, their alphas are multiplied.
class Group final : public Component, public SubtreeEffect {
 public:
  static void Describe(Description<Group>& type);
  // False if a group on the object or above it is not interactable.
  static bool AllowsInteraction(const GameObject& object);

  // At 0, the widgets in the group take no touches.
  float Alpha() const { return alpha; }
  void SetAlpha(float value) { alpha = value; }
  // If false, the widgets in the group do nothing. They still hide what lies behind them from touches.
  bool IsInteractable() const { return interactable; }
  void SetInteractable(bool on) { interactable = on; }
  // If false, touches go through the group, as if it weren't there.
  bool TakesTouches() const { return touch; }
  void SetTakesTouches(bool on) { touch = on; }
  // Shows or hides the group: sets alpha to 1 or 0, and both `interactable` and `touch` to the same value as `shown`.
  void SetShown(bool shown);

  void Affect(Inherited& inherited) const override;

 private:
  float alpha = 1;
  bool interactable = true;
  bool touch = true;
};
