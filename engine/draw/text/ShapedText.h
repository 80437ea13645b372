#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/draw/text/Markup.h"
#include "engine/draw/text/TextStyle.h"

class Font;

// A text after shaping: each character has its glyphs, but there are no lines yet. All lengths are in em, so this can
// be used for any size of the text.
struct ShapedText {
  // These two are in em. The first is how much thicker <b> makes a letter on each side. The second is the side of the
  // square for a <sprite>.
  static constexpr float kBoldGrowth = 0.018f;
  static constexpr float kPictureSide = 1.2f;

  enum class Break : uint8_t { Never, Allowed, Forced };

  struct Glyph {
    Font* font;
    uint32_t id;
    // From the left end of the letter's baseline.
    Vec2 offset;
  };

  // There is one for each character. Some characters are drawn as one, such as a letter and its accent. Then the first
  // has the glyphs and the width (`advance`), and the others are `joined`.
  struct Letter {
    float advance = 0;
    int firstGlyph = 0;
    int glyphCount = 0;
    // How deep the writing direction is nested, for example a Latin name in an Arabic sentence. Odd levels run from
    // right to left.
    int8_t level = 0;
    int8_t paragraphLevel = 0;
    Break breakAfter = Break::Never;
    // True if a line may end after this letter, but reads better if it doesn't.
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
  // The characters that no font has. Each is drawn as an empty box.
  std::u32string missing;
};
