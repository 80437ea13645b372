#pragma once

#include <memory>
#include <string>

#include "engine/draw/Texture.h"
#include "engine/files/Assets.h"
#include "engine/math/Box.h"

class OpacityGrid;
struct Sprite;
using SpritePtr = std::shared_ptr<const Sprite>;

// A part of a texture. Assets::Load<Sprite>("candy/red") gives those of the atlases; a SpritePtr field reads a path.
struct Sprite {
  static const AssetKind kAsset;

  // The whole picture, with the pivot in its centre and 100 pixels in a unit.
  static SpritePtr Of(TexturePtr texture);
  static SpritePtr Of(Picture picture);
  // A sprite of the atlases that must be there: a missing one is a fault and gives the placeholder. "" gives none.
  static SpritePtr Named(std::string_view path);
  // What stands in for a picture that is missing.
  static SpritePtr Placeholder();

  // In world units, around the pivot.
  Vec2 WorldSize() const { return size / pixelsPerUnit; }
  Box Bounds() const { return BoxOfSize(WorldSize()); }
  Box BoxOfSize(Vec2 extent) const { return {-(pivot * extent), extent - pivot * extent}; }
  bool HasBorders() const { return borders != Margins(); }
  // The texture coordinates of a point that is given in shares of the size from the lower left corner.
  Vec2 Uv(Vec2 share) const { return uv.min + Vec2(share.x, 1 - share.y) * uv.Size(); }

  // The sprite's path; empty unless it comes from an atlas.
  std::string name;
  TexturePtr texture;
  // `min` is the upper left corner.
  Box uv{{0, 0}, {1, 1}};
  // In reference pixels: a widget's native size.
  Vec2 size;
  // Shares of the size from the lower left corner.
  Vec2 pivot{0.5f, 0.5f};
  float pixelsPerUnit = 100;
  // Of a nine-slice, in reference pixels.
  Margins borders;
  // The sprite is meant to repeat instead of stretching.
  bool tiled = false;
  // Of a part of a drawing: its pivot as seen from the whole drawing's, in reference pixels.
  Vec2 place;
  // None where that is not known.
  std::shared_ptr<const OpacityGrid> opacityGrid;
};
