#pragma once

#include <memory>
#include <string>

#include "engine/draw/Texture.h"
#include "engine/files/Assets.h"
#include "engine/math/Box.h"

class OpacityGrid;
struct Sprite;
using SpritePtr = std::shared_ptr<const Sprite>;

// A picture to draw: a part of a texture. Assets::Load<Sprite>("candy/red") loads a sprite of the atlases. In content,
// a SpritePtr field is written as such a path.
struct Sprite {
  static const AssetKind kAsset;

  // These two make a sprite of the whole picture. The pivot is in the centre, and a world unit has 100 pixels.
  static SpritePtr Of(TexturePtr texture);
  static SpritePtr Of(Picture picture);
  // Loads a sprite of the atlases. If it is missing, reports a fault and returns the placeholder. Returns null for an
  // empty path.
  static SpritePtr Named(std::string_view path);
  // Returns the picture that is shown in place of a missing one.
  static SpritePtr Placeholder();

  // These three return the sprite's size in world units, a box of that size, and a box of another size. In the boxes,
  // (0, 0) is the pivot.
  Vec2 WorldSize() const { return size / pixelsPerUnit; }
  Box Bounds() const { return BoxOfSize(WorldSize()); }
  Box BoxOfSize(Vec2 extent) const { return {-(pivot * extent), extent - pivot * extent}; }
  bool HasBorders() const { return borders != Margins(); }
  // Returns the texture coordinates of a point of the sprite. `share` runs from (0, 0) at the sprite's lower left to
  // (1, 1).
  Vec2 Uv(Vec2 share) const { return uv.min + Vec2(share.x, 1 - share.y) * uv.Size(); }

  // The sprite's path, such as "candy/red". Empty if it doesn't come from an atlas.
  std::string name;
  TexturePtr texture;
  // The sprite's part of the texture. `min` is the upper left corner.
  Box uv{{0, 0}, {1, 1}};
  // In reference pixels, which are those of a 1920 x 1080 screen. A widget that shows the sprite has this size by
  // default.
  Vec2 size;
  // From (0, 0) at the lower left corner to (1, 1).
  Vec2 pivot{0.5f, 0.5f};
  float pixelsPerUnit = 100;
  // The borders of a nine-slice, in reference pixels.
  Margins borders;
  // Whether the sprite is repeated to fill a larger area, instead of stretched.
  bool tiled = false;
  // Only for a sprite that is a part of a drawing: the position of its pivot, relative to the pivot of the whole
  // drawing. In reference pixels.
  Vec2 offsetInDrawing;
  // Where the sprite is clear or opaque. Null if this isn't known.
  std::shared_ptr<const OpacityGrid> opacityGrid;
};
