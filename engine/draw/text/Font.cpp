/*
 * Opens font files with HarfBuzz for shaping and for coloured pictures, and with FreeType for
 * outlines. Both work on the same mapped file. Named looks up a font in a cache that belongs to
 * the running App, and opens it on a miss. The FreeType library and a font's face are created when
 * they are first needed, so a font that is only shaped has no face.
 */
#include "engine/draw/text/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb-ot.h>
#include <hb.h>

#include <memory>

#include "engine/objects/Fault.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Strings.h"
#include "engine/run/App.h"

namespace {

struct FontCache {
  // A face must be closed before its library. Without the explicit clear, the fonts would be
  // destroyed after this body, when the library is already gone.
  ~FontCache() {
    fonts.clear();
    if (library) FT_Done_FreeType(library);
  }

  StringMap<std::unique_ptr<Font>> fonts;
  FT_Library library = nullptr;
};
PerApp<FontCache> fontCache;

std::unique_ptr<Font> Open(std::string_view name) {
  for (const std::filesystem::path& folder : App::Current()->GetSetup().content) {
    const std::filesystem::path file = folder / Concat("fonts/", name, ".ttf");
    if (std::error_code error; std::filesystem::is_regular_file(file, error)) return std::make_unique<Font>(file);
  }
  Fault::Report(Concat("no font \"", name, "\"; content/fonts.json lists them and tools/build-content fetches them"));
  return nullptr;
}

}  // namespace

Font* Font::Named(std::string_view name) {
  auto found = fontCache->fonts.find(name);
  // A null from Open is stored as well, so a missing font is reported once and not on each call.
  if (found == fontCache->fonts.end()) found = fontCache->fonts.emplace(name, Open(name)).first;
  return found->second.get();
}

Font::Font(const std::filesystem::path& file) {
  hb_blob_t* const mapped = hb_blob_create_from_file(file.c_str());
  hb_face_t* const tables = hb_face_create(mapped, 0);
  shaper = hb_font_create(tables);
  unit = 1.0f / float(hb_face_get_upem(tables));
  isColored = hb_ot_color_has_png(tables);
  hb_face_destroy(tables);
  hb_blob_destroy(mapped);
}

Font::~Font() {
  if (face) FT_Done_Face(face);
  hb_font_destroy(shaper);
}

bool Font::Has(char32_t code) const {
  hb_codepoint_t glyph = 0;
  return hb_font_get_nominal_glyph(shaper, code, &glyph);
}

Font::Drawing Font::DrawingOf(uint32_t glyph) const {
  hb_glyph_extents_t extents{};
  hb_blob_t* const png = hb_ot_color_glyph_reference_png(shaper, glyph);
  unsigned length = 0;
  const char* const bytes = hb_blob_get_data(png, &length);
  std::optional<Picture> picture = Picture::Decode(std::string_view(bytes, length));
  hb_blob_destroy(png);
  if (!picture || !hb_font_get_glyph_extents(shaper, glyph, &extents)) return {};
  const Vec2 upperLeft(float(extents.x_bearing), float(extents.y_bearing));
  const Vec2 lowerRight = upperLeft + Vec2(float(extents.width), float(extents.height));
  // HarfBuzz gives a negative height for y pointing up. With 1000 units per em, a bearing of 950
  // and a height of -1200 make a box from -0.25 to 0.95 em.
  return {std::move(*picture), {Vec2(upperLeft.x, lowerRight.y) * unit, Vec2(lowerRight.x, upperLeft.y) * unit}};
}

FT_Outline* Font::Outline(uint32_t glyph) {
  if (!face) {
    hb_blob_t* const mapped = hb_face_reference_blob(hb_font_get_face(shaper));
    unsigned length = 0;
    const auto* const bytes = reinterpret_cast<const FT_Byte*>(hb_blob_get_data(mapped, &length));
    // FreeType reads these bytes in place while the face is open. This only returns the extra
    // reference: the shaper still holds the blob, and ~Font therefore closes the face first.
    hb_blob_destroy(mapped);
    if (FT_New_Memory_Face(Library(), bytes, length, 0, &face)) return nullptr;
  }
  if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_SCALE)) return nullptr;
  return face->glyph->format == FT_GLYPH_FORMAT_OUTLINE ? &face->glyph->outline : nullptr;
}

FT_Library Font::Library() {
  if (!fontCache->library) FT_Init_FreeType(&fontCache->library);
  return fontCache->library;
}
