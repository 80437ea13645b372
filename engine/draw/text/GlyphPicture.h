#pragma once

#include <cstdint>
#include <vector>

#include "engine/files/Picture.h"
#include "engine/math/Vec.h"

class Font;

// What a picture of a glyph must look like: one layer (face, outline or shadow) at one size. Lengths are in pixels, y
// points up.
struct GlyphShape {
  Font* font = nullptr;
  uint32_t id = 0;
  float size = 0;
  // How far the glyph's origin lies to the right of a pixel's left edge, from 0 to 1.
  float phase = 0;
  // How much thicker the letter is on each side. Its corners get round.
  float growth = 0;
  float blur = 0;
  // Unless this is 0, the thicker letter is drawn a second time, moved by this many whole pixels. That is a shadow in
  // the colour of the outline.
  Vec2 repeat;
  // Leaves out the part that the letter itself will cover. Otherwise the outline would show through the letter while a
  // text fades.
  bool hollow = false;

  bool operator==(const GlyphShape&) const = default;
};

// The picture that was made for a GlyphShape. `coverage` says how much of each pixel is covered, in rows from the top.
// The pixels along the edges are empty.
struct GlyphPicture {
  // Returns an empty picture for a glyph that shows nothing, such as a space.
  static GlyphPicture Of(const GlyphShape& shape);

  // The lower left corner of the picture, counted from the pixel with the glyph's origin.
  int left = 0;
  int bottom = 0;
  int width = 0;
  int height = 0;
  std::vector<uint8_t> coverage;
  // Used instead of `coverage` if the font is coloured.
  Picture colors;
};
