#pragma once

#include <cstdint>
#include <span>

#include "engine/draw/Sprite.h"
#include "engine/draw/text/GlyphPose.h"

class Painter;
class TextLayout;
struct TextStyle;

// Draws one text in every frame. While the text doesn't move, its glyphs are made at exactly its size and placed on
// whole pixels, which is sharpest. While it moves, turns or changes its size, glyphs of a similar size are stretched,
// so that it moves smoothly.
class TextPainter {
 public:
  struct Job {
    const TextLayout& layout;
    const TextStyle& style;
    // The colour of all letters that have none of their own.
    Color face;
    // How many letters are drawn.
    int count;
    // One for each letter that is drawn. Empty without a glyph effect.
    std::span<const GlyphPose> poses;
    // One for each entry in Markup::marks. Null if that entry has no picture.
    std::span<const SpritePtr> pictures;
  };

  void Draw(Painter& painter, const Job& job);

 private:
  int64_t lastFrame = -1;
  Vec2 lastOrigin;
  float lastEm = 0;
  // The size of the glyphs that were used last, in pixels.
  float glyphEm = 0;
};
