#pragma once

#include "engine/draw/SubtreeEffect.h"
#include "engine/objects/Component.h"

// Fades and locks its object and all below as one. Groups within groups multiply.
class Group final : public Component, public SubtreeEffect {
 public:
  static void Describe(Description<Group>& type);
  // Whether no group at or above the object forbids it.
  static bool AllowsInteraction(const GameObject& object);

  // At 0 it takes no touches.
  float Alpha() const { return alpha; }
  void SetAlpha(float value) { alpha = value; }
  // Off: its widgets still hide what lies below them, but do nothing.
  bool IsInteractable() const { return interactable; }
  void SetInteractable(bool on) { interactable = on; }
  // Off: touches go through, as if it were not there.
  bool TakesTouches() const { return touch; }
  void SetTakesTouches(bool on) { touch = on; }
  // Alpha 1 or 0, and both switches to match.
  void SetShown(bool shown);

  void Affect(Inherited& inherited) const override;

 private:
  float alpha = 1;
  bool interactable = true;
  bool touch = true;
};
