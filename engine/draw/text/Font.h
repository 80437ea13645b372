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

// One font file. It is mapped into memory, not read, so that a large one costs only the pages that are used.
class Font {
 public:
  // fonts/<name>.ttf of the content, opened on first use and kept while the App runs. A missing one is a fault and
  // none.
  static Font* Named(std::string_view name);

  explicit Font(const std::filesystem::path& file);
  Font(const Font&) = delete;
  Font& operator=(const Font&) = delete;
  ~Font();

  bool Has(char32_t code) const;
  // The length in em of one unit of the shaper and of outlines.
  float Unit() const { return unit; }
  hb_font_t* Shaper() const { return shaper; }
  // The font's glyphs are pictures in colours of their own, as emoji are.
  bool IsColored() const { return isColored; }
  struct Drawing {
    Picture picture;
    // In em from the glyph's origin.
    Box box;
  };
  // Of a coloured font; an empty picture for a glyph without one.
  Drawing DrawingOf(uint32_t glyph) const;
  // Good until the next call; none for a glyph that cannot be read.
  FT_Outline_* Outline(uint32_t glyph);
  // The library that outlines come from, for who draws them.
  static FT_LibraryRec_* Library();

 private:
  hb_font_t* shaper;
  FT_FaceRec_* face = nullptr;
  float unit;
  bool isColored;
};
