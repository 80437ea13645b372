#pragma once

#include <optional>

#include "engine/draw/SubtreeEffect.h"
#include "engine/objects/Component.h"

// Shows its object and everything below it only inside a rectangle. This is one of "size" around the object, or without
// a size the widget's. It is never rotated: if the object is, the unrotated box around its rectangle is used.
// Fields: "size", "margins".
class Crop final : public Component, public SubtreeEffect {
 public:
  static void Describe(Description<Crop>& type);

  void SetSize(std::optional<Vec2> extent) { size = extent; }
  // Moves the rectangle's edges inwards.
  void SetMargins(const Margins& inwards) { margins = inwards; }
  Box LocalBox() const;

  void Affect(Inherited& inherited) const override;

 private:
  std::optional<Vec2> size;
  Margins margins;
};
