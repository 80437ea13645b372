#pragma once

#include <cstdint>
#include <vector>

#include "engine/files/Picture.h"
#include "engine/math/Vec.h"

class Font;

// One layer of one glyph at one size. Lengths are in pixels, y points up.
struct GlyphShape {
  Font* font = nullptr;
  uint32_t id = 0;
  float size = 0;
  // How far right of a pixel's edge the glyph's origin lies, from 0 to 1.
  float phase = 0;
  // The letter grows by this on all sides, with round corners.
  float growth = 0;
  float blur = 0;
  // The grown letter is there once more, moved by these whole pixels.
  Vec2 repeat;
  // Leaves out what the letter itself will cover, so that a fading text does not darken.
  bool hollow = false;

  bool operator==(const GlyphShape&) const = default;
};

// How much of each pixel a shape covers, in rows from the top. The pixels along its edges are empty.
struct GlyphPicture {
  // Empty for a glyph without ink.
  static GlyphPicture Of(const GlyphShape& shape);

  // The lower left corner, as seen from the pixel of the glyph's origin.
  int left = 0;
  int bottom = 0;
  int width = 0;
  int height = 0;
  std::vector<uint8_t> coverage;
  // In place of the coverage, for a font in colours.
  Picture colors;
};
