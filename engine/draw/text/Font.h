#pragma once

#include <cstdint>
#include <filesystem>
#include <string_view>

#include "engine/files/Picture.h"
#include "engine/math/Box.h"

struct FT_Outline_;
struct FT_FaceRec_;
struct FT_LibraryRec_;
struct hb_font_t;

// One font file. It is mapped into memory and not read, so a large one only costs the parts that are used.
class Font {
 public:
  // Opens fonts/<name>.ttf of the content on first use, and keeps it open while the App runs. If the file is missing,
  // reports a fault and returns null.
  static Font* Named(std::string_view name);

  explicit Font(const std::filesystem::path& file);
  Font(const Font&) = delete;
  Font& operator=(const Font&) = delete;
  ~Font();

  bool Has(char32_t code) const;
  // The length of one font unit, in em. The shaper and the outlines measure in font units.
  float Unit() const { return unit; }
  hb_font_t* Shaper() const { return shaper; }
  // True if the glyphs are coloured pictures, as in an emoji font.
  bool IsColored() const { return isColored; }
  struct Drawing {
    Picture picture;
    // In em, from the origin of the glyph.
    Box box;
  };
  // Returns the picture of a glyph in a coloured font. It is empty if the glyph has none.
  Drawing DrawingOf(uint32_t glyph) const;
  // Returns null if the glyph can't be read. The outline is valid until the next call.
  FT_Outline_* Outline(uint32_t glyph);
  // The FreeType library, for code that draws outlines.
  static FT_LibraryRec_* Library();

 private:
  hb_font_t* shaper;
  FT_FaceRec_* face = nullptr;
  float unit;
  bool isColored;
};
