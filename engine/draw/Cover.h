#pragma once

#include <optional>

#include "engine/draw/Drawable.h"
#include "engine/draw/Sprite.h"

// Draws its colour, or a picture, everywhere but in a soft-edged hole: a vignette, a spotlight, the window of the
// board. It fills "size", else its widget, else all that its camera sees. Lengths are in the object's units.
// Fields: "sprite", "size", "shape", "center", "hole", "rounding", "softness".
class Cover final : public Drawable {
 public:
  // A circle in a hole that is not square is an ellipse.
  NAMED_ENUM_IN_CLASS(Shape, Circle, Rectangle);

  static void Describe(Description<Cover>& type);

  void SetSprite(SpritePtr picture) { sprite = std::move(picture); }
  void SetSize(std::optional<Vec2> extent) { size = extent; }
  void SetShape(Shape value) { shape = value; }

  // The part that is wholly clear; without a size there is no hole.
  Vec2 Center() const { return center; }
  void SetCenter(Vec2 point) { center = point; }
  void SetHoleSize(Vec2 extent) { hole = extent; }
  // Sets both from a box in the world, such as a drawable's Bounds.
  void SetHoleInWorld(const Box& box);
  // How far from the hole the cover reaches its full strength.
  void SetSoftness(float distance) { softness = distance; }

  Box LocalBounds() const override;
  void Draw(Painter& painter) override;

 private:
  // A point of the hole's edge, `distance` further out.
  Vec2 EdgePoint(int index, float distance) const;

  SpritePtr sprite;
  std::optional<Vec2> size;
  Shape shape = Shape::Circle;
  Vec2 center;
  Vec2 hole;
  float rounding = 0;
  float softness = 0;
};
