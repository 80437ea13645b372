#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vec.h"

// What a glyph effect makes of one character; it turns and scales about its centre.
struct GlyphPose {
  // Which shown character it is, and where it stands in the text's space.
  int index = 0;
  Vec2 center;

  Vec2 offset;
  float angle = 0;
  Vec2 scale{1, 1};
  float alpha = 1;
  // Multiplies the face, not the outline.
  Color tint;
};
