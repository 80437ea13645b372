/*
 * Draws a sprite at its own size or at a set one. Bounds and drawing use the same box and mirror,
 * so that they agree.
 */
#include "engine/draw/SpriteView.h"

#include "engine/draw/Painter.h"
#include "engine/objects/GameObject.h"

REGISTER(SpriteView);

void SpriteView::Describe(Description<SpriteView>& type) {
  type.Base<Drawable>()
      .Field("sprite", &SpriteView::sprite)
      .Field("size", &SpriteView::size)
      .Field("tiled", &SpriteView::tiled)
      .Field("flipX", &SpriteView::flipX)
      .Field("flipY", &SpriteView::flipY);
}

void SpriteView::SetSprite(std::string_view path) { sprite = Sprite::Named(path); }

Vec2 SpriteView::Size() const { return size ? *size : sprite ? sprite->WorldSize() : Vec2(); }

Box SpriteView::LocalBounds() const {
  if (!sprite) return {};
  const Box box = sprite->BoxOfSize(Size());
  // Mirroring moves the box if the pivot is off centre: x from -1 to 3 becomes -3 to 1.
  return flipX || flipY ? Mirror().Bounds(box) : box;
}

void SpriteView::Draw(Painter& painter) {
  if (!sprite) return;
  // The mirror is on the right, so that it acts in the object's own space, around the pivot.
  if (flipX || flipY) painter.SetTransform(Object().WorldTransform() * Mirror());
  const Box box = sprite->BoxOfSize(Size());
  // Repeating comes before borders if a sprite has both. Without a set size neither matters,
  // because the box is the sprite's own size.
  if (size && (tiled || sprite->tiled)) return painter.DrawTiled(*sprite, box, sprite->WorldSize());
  if (size && sprite->HasBorders()) return painter.DrawSliced(*sprite, box, 1 / sprite->pixelsPerUnit);
  painter.DrawSprite(*sprite, box);
}

Transform SpriteView::Mirror() const { return {.x = {flipX ? -1.0f : 1.0f, 0}, .y = {0, flipY ? -1.0f : 1.0f}}; }
