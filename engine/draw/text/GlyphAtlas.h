#pragma once

#include "engine/draw/text/GlyphPicture.h"
#include "engine/math/Box.h"

class Texture;

// Keeps the pictures of all glyphs that were drawn, on a few textures. When these are full, it starts again with empty
// ones.
namespace GlyphAtlas {

// The largest size in which glyphs are made, in pixels. Larger text is stretched.
inline constexpr float kLargestSize = 320;

struct Entry {
  // Null for a glyph that shows nothing, such as a space.
  const Texture* texture = nullptr;
  // In pixels, from the origin of the glyph.
  Box box;
  // `min` is the upper left corner.
  Box uv;
};

// Returns where the glyph's picture is. Makes the picture on first use. The entry is valid until the end of the frame.
const Entry& Find(const GlyphShape& shape);
// How many pictures have been made so far.
int Made();

}  // namespace GlyphAtlas
