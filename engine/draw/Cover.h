#pragma once

#include <optional>

#include "engine/draw/Drawable.h"
#include "engine/draw/Sprite.h"

// Covers an area with its colour or a picture, except for a hole with soft edges. Examples: a vignette, a spotlight, a
// frame around the visible part of the board. The area is "size"; without one it is the widget's rectangle, and without
// a widget all that the camera sees. Lengths are in the object's units.
// Fields: "sprite", "size", "shape", "center", "hole", "rounding", "softness".
class Cover final : public Drawable {
 public:
  // If the hole's width and height differ, Circle makes an ellipse.
  NAMED_ENUM_IN_CLASS(Shape, Circle, Rectangle);

  static void Describe(Description<Cover>& type);

  void SetSprite(SpritePtr picture) { sprite = std::move(picture); }
  void SetSize(std::optional<Vec2> extent) { size = extent; }
  void SetShape(Shape value) { shape = value; }

  // The centre and size of the hole, which is fully transparent. With size 0 there is no hole.
  Vec2 Center() const { return center; }
  void SetCenter(Vec2 point) { center = point; }
  void SetHoleSize(Vec2 extent) { hole = extent; }
  // Sets the hole's centre and size from a box in the world, for example from a drawable's Bounds.
  void SetHoleInWorld(const Box& box);
  // The distance from the hole's edge at which the cover reaches its full opacity.
  void SetSoftness(float distance) { softness = distance; }

  Box LocalBounds() const override;
  void Draw(Painter& painter) override;

 private:
  // Returns a point on the hole's edge, moved outwards by `distance`.
  Vec2 EdgePoint(int index, float distance) const;

  SpritePtr sprite;
  std::optional<Vec2> size;
  Shape shape = Shape::Circle;
  Vec2 center;
  Vec2 hole;
  float rounding = 0;
  float softness = 0;
};
