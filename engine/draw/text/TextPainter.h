#pragma once

#include <cstdint>
#include <span>

#include "engine/draw/Sprite.h"
#include "engine/draw/text/GlyphPose.h"

class Painter;
class TextLayout;
struct TextStyle;

// Draws one text, frame after frame. While the text rests its glyphs are made for exactly its size and set on whole
// pixels; while it grows, turns or moves it borrows a near size and glides.
class TextPainter {
 public:
  struct Job {
    const TextLayout& layout;
    const TextStyle& style;
    // Of the letters that have no colour of their own.
    Color face;
    // How many letters are drawn.
    int count;
    // One for each of them, or none.
    std::span<const GlyphPose> poses;
    // For each entry of the markup's marks its picture, or none at all.
    std::span<const SpritePtr> pictures;
  };

  void Draw(Painter& painter, const Job& job);

 private:
  int64_t lastFrame = -1;
  Vec2 lastOrigin;
  float lastEm = 0;
  // The size in pixels that its glyphs were last taken in.
  float glyphEm = 0;
};
