#pragma once

#include <optional>
#include <vector>

#include "engine/draw/Drawable.h"
#include "engine/draw/Sprite.h"

// A picture, or its colour alone, that a round brush rubs away. It fills "size", else its widget, else it has the
// sprite's size. Fields: "sprite", "size", "softness".
class Scratch final : public Drawable {
 public:
  static void Describe(Description<Scratch>& type);

  const SpritePtr& GetSprite() const { return sprite; }
  void SetSprite(SpritePtr picture) { sprite = std::move(picture); }
  void SetSize(std::optional<Vec2> extent) { size = extent; }
  // The share of the brush's radius over which it fades out.
  void SetSoftness(float share) { softness = share; }

  // Points and the brush's diameter are in the world.
  void Stamp(Vec3 point, float diameter);
  // Stamps without gaps, as a finger that moved between two frames.
  void Stroke(Vec3 from, Vec3 to, float diameter);
  void Restore();
  // How much of its rectangle has been rubbed away, from 0 to 1; also known while nothing is drawn.
  float ErasedShare() const;

  Box LocalBounds() const override;
  void Draw(Painter& painter) override;
  void OnUseEnded() override { Restore(); }

 private:
  SpritePtr sprite;
  std::optional<Vec2> size;
  float softness = 0.3f;

  // How much is erased, in a square of cells laid over the bounds; empty while nothing is.
  std::vector<uint8_t> erased;
  int64_t erasedSum = 0;
  std::shared_ptr<Texture> mask;
};
