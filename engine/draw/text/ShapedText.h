#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/draw/text/Markup.h"
#include "engine/draw/text/TextStyle.h"

class Font;

// A text turned into glyphs, before it is broken into lines. All lengths are in em, so it serves every size.
struct ShapedText {
  // How far <b> grows a letter on each side, and the side of the square in which a <sprite> stands.
  static constexpr float kBoldGrowth = 0.018f;
  static constexpr float kPictureSide = 1.2f;

  enum class Break : uint8_t { Never, Allowed, Forced };

  struct Glyph {
    Font* font;
    uint32_t id;
    // From the left end of its letter's baseline.
    Vec2 offset;
  };

  // One for each character. Of those that are drawn as one, such as a letter and its accent, the first has the
  // glyphs and the advance, and the others are `joined`.
  struct Letter {
    float advance = 0;
    int firstGlyph = 0;
    int glyphCount = 0;
    // Odd levels run from right to left.
    int8_t level = 0;
    int8_t paragraphLevel = 0;
    Break breakAfter = Break::Never;
    // A line may end here, but reads better when it does not.
    bool insidePhrase = false;
    bool joined = false;
    bool space = false;
  };

  ShapedText() = default;
  ShapedText(Markup markup, const TextStyle& style);

  static bool IsPunctuation(char32_t code);

  int Length() const { return int(letters.size()); }
  std::span<const Glyph> GlyphsOf(int letter) const {
    return std::span(glyphs).subspan(letters[letter].firstGlyph, letters[letter].glyphCount);
  }

  Markup markup;
  std::vector<Letter> letters;
  std::vector<Glyph> glyphs;
  // The characters that no font has; a box stands for each.
  std::u32string missing;
};
