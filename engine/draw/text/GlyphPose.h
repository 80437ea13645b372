#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vec.h"

// How a glyph effect changes one character. The character turns and scales around `center`.
struct GlyphPose {
  // These two are given to the effect: the number of the character among those that are shown, and its middle in the
  // text's space. The effect sets the other fields.
  int index = 0;
  Vec2 center;

  Vec2 offset;
  float angle = 0;
  Vec2 scale{1, 1};
  float alpha = 1;
  // Multiplies the colour of the letter, but not that of its outline.
  Color tint;
};
