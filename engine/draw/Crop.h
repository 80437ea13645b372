#pragma once

#include <optional>

#include "engine/draw/SubtreeEffect.h"
#include "engine/objects/Component.h"

// Cuts its object and all below to a rectangle: the widget's, or one of "size" around the object. The cut is always
// upright; a turned rectangle counts as the box around it. Fields: "size", "margins".
class Crop final : public Component, public SubtreeEffect {
 public:
  static void Describe(Description<Crop>& type);

  void SetSize(std::optional<Vec2> extent) { size = extent; }
  // Moves the edges inwards.
  void SetMargins(const Margins& inwards) { margins = inwards; }
  Box LocalBox() const;

  void Affect(Inherited& inherited) const override;

 private:
  std::optional<Vec2> size;
  Margins margins;
};
