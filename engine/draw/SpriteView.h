#pragma once

#include <optional>

#include "engine/draw/Drawable.h"
#include "engine/draw/Sprite.h"
#include "engine/math/Transform.h"

// A sprite in the world, with its pivot on the object. Fields: "sprite", "size", "tiled", "flipX", "flipY".
class SpriteView final : public Drawable {
 public:
  static void Describe(Description<SpriteView>& type);

  // Without a sprite nothing is drawn.
  const SpritePtr& GetSprite() const { return sprite; }
  void SetSprite(SpritePtr picture) { sprite = std::move(picture); }
  // A missing one is a fault and shows the placeholder.
  void SetSprite(std::string_view path);

  // In the object's units; the sprite's own until one is set. At another size a sprite with borders is sliced, a
  // tiled one repeats, and any other is stretched.
  Vec2 Size() const;
  void SetSize(std::optional<Vec2> extent) { size = extent; }
  // Repeats also a sprite that is not marked as tiled.
  void SetTiled(bool on) { tiled = on; }

  // Mirrors the picture about the pivot, but not the children.
  bool IsFlippedX() const { return flipX; }
  void SetFlipX(bool on) { flipX = on; }

  Box LocalBounds() const override;
  void Draw(Painter& painter) override;
  bool MayBeOpaque() const override { return sprite && sprite->opacityGrid; }

 private:
  Transform Mirror() const;

  SpritePtr sprite;
  std::optional<Vec2> size;
  bool tiled = false;
  bool flipX = false;
  bool flipY = false;
};
