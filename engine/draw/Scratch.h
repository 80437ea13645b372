#pragma once

#include <optional>
#include <vector>

#include "engine/draw/Drawable.h"
#include "engine/draw/Sprite.h"

// A picture, or a plain colour without one, that can be rubbed away with a round brush. It fills "size"; without one it
// fills the widget's rectangle, and without a widget it has the sprite's size.
// Fields: "sprite", "size", "softness".
class Scratch final : public Drawable {
 public:
  static void Describe(Description<Scratch>& type);

  const SpritePtr& GetSprite() const { return sprite; }
  void SetSprite(SpritePtr picture) { sprite = std::move(picture); }
  void SetSize(std::optional<Vec2> extent) { size = extent; }
  // How much of the brush's radius is a soft edge, from 0 to 1.
  void SetSoftness(float share) { softness = share; }

  // Rubs away a round spot. Here and in Stroke, positions and the brush's diameter are in world units.
  void Stamp(Vec3 point, float diameter);
  // Rubs away a line without gaps. Use it for a finger that has moved between two frames.
  void Stroke(Vec3 from, Vec3 to, float diameter);
  void Restore();
  // Returns how much of the rectangle has been rubbed away, from 0 to 1. Also works if nothing is drawn.
  float ErasedShare() const;

  Box LocalBounds() const override;
  void Draw(Painter& painter) override;
  void OnUseEnded() override { Restore(); }

 private:
  SpritePtr sprite;
  std::optional<Vec2> size;
  float softness = 0.3f;

  // How much is rubbed away in each cell of a square grid over the bounds. Empty while everything is still there.
  std::vector<uint8_t> erased;
  int64_t erasedSum = 0;
  std::shared_ptr<Texture> mask;
};
