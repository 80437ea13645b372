#pragma once

#include "engine/draw/text/GlyphPicture.h"
#include "engine/math/Box.h"

class Texture;

// Keeps the pictures of the glyphs that have been drawn on a few textures, and starts afresh when those are full.
namespace GlyphAtlas {

// The largest size, in pixels, that glyphs are made in; larger text is stretched.
inline constexpr float kLargestSize = 320;

struct Entry {
  // None for a glyph without ink.
  const Texture* texture = nullptr;
  // In pixels from the glyph's origin.
  Box box;
  // `min` is the upper left corner.
  Box uv;
};

// Makes the picture if it is not there. The entry is good for this frame.
const Entry& Find(const GlyphShape& shape);
// How many pictures it has made so far.
int Made();

}  // namespace GlyphAtlas
