#pragma once

#include <optional>

#include "engine/draw/Drawable.h"
#include "engine/draw/Sprite.h"
#include "engine/math/Transform.h"

// Shows a sprite in the world, with the sprite's pivot at the object's position.
// Fields: "sprite", "size", "tiled", "flipX", "flipY".
class SpriteView final : public Drawable {
 public:
  static void Describe(Description<SpriteView>& type);

  // Without a sprite nothing is drawn.
  const SpritePtr& GetSprite() const { return sprite; }
  void SetSprite(SpritePtr picture) { sprite = std::move(picture); }
  // Loads and shows the sprite. If it is missing, reports a fault and shows the placeholder.
  void SetSprite(std::string_view path);

  // In the object's units. By default this is the sprite's own size. If another one is set, a tiled sprite is repeated,
  // one with borders is drawn as a nine-slice, and any other is stretched.
  Vec2 Size() const;
  void SetSize(std::optional<Vec2> extent) { size = extent; }
  // If true, repeats the sprite to fill the size, even if it isn't marked as tiled.
  void SetTiled(bool on) { tiled = on; }

  // Mirrors the picture at its pivot. The object's children aren't mirrored.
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
