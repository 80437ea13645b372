#include "engine/draw/text/GlyphAtlas.h"

#include <unordered_map>
#include <utility>

#include "engine/draw/Texture.h"
#include "engine/objects/PerApp.h"
#include "engine/time/Clock.h"

namespace {

constexpr int kPageSide = 1024;
constexpr size_t kMaxPages = 8;
// Glyphs are in rows, called shelves. The height of a shelf is a multiple of this, so that glyphs of similar height
// share one.
constexpr int kShelfStep = 8;

struct ShapeHash {
  size_t operator()(const GlyphShape& shape) const {
    const auto sizes = size_t(shape.size * 64 + shape.phase * 16) * 131 + size_t(shape.growth * 16);
    return (sizes * 65599 + shape.id) * 31 + std::hash<const Font*>()(shape.font);
  }
};

struct Shelf {
  Texture* page;
  int top;
  int height;
  int used = 0;
};

// The pages for one kind of glyphs. Plain and coloured ones need different textures.
struct Pages {
  Shelf& ShelfFor(const GlyphPicture& picture) {
    const int height = (picture.height + kShelfStep - 1) / kShelfStep * kShelfStep;
    for (Shelf& shelf : shelves) {
      if (shelf.height == height && shelf.used + picture.width <= kPageSide) return shelf;
    }
    int top = shelves.empty() ? kPageSide : shelves.back().top + shelves.back().height;
    if (top + height > kPageSide) {
      pages.push_back(picture.colors.IsEmpty() ? Texture::Coverage(kPageSide, kPageSide)
                                               : Texture::Of(Picture(kPageSide, kPageSide)));
      top = 0;
    }
    return shelves.emplace_back(Shelf{pages.back().get(), top, height});
  }

  std::vector<std::shared_ptr<Texture>> pages;
  std::vector<Shelf> shelves;
};

struct Atlas {
  GlyphAtlas::Entry Add(const GlyphPicture& picture) {
    ++made;
    const bool isColored = !picture.colors.IsEmpty();
    if ((picture.coverage.empty() && !isColored) || std::max(picture.width, picture.height) > kPageSide) return {};
    Shelf& shelf = (isColored ? colored : plain).ShelfFor(picture);
    if (isColored) {
      shelf.page->Update(shelf.used, shelf.top, picture.colors);
    } else {
      shelf.page->Update(shelf.used, shelf.top, picture.width, picture.height, picture.coverage);
    }
    const Vec2 size(float(picture.width), float(picture.height));
    const Vec2 corner(float(picture.left), float(picture.bottom));
    const Vec2 place(float(shelf.used), float(shelf.top));
    shelf.used += picture.width;
    return {shelf.page, {corner, corner + size}, {place / kPageSide, (place + size) / kPageSide}};
  }

  // Empties the atlas if it has too many pages. Does this only before the first glyph of a frame, because what was
  // drawn in a frame still needs its pages.
  void EmptyIfFull() {
    if (std::exchange(frame, Clock::Frame()) == Clock::Frame()) return;
    if (plain.pages.size() + colored.pages.size() <= kMaxPages) return;
    entries.clear();
    plain = {};
    colored = {};
  }

  std::unordered_map<GlyphShape, GlyphAtlas::Entry, ShapeHash> entries;
  Pages plain;
  Pages colored;
  int64_t frame = 0;
  int made = 0;
};
PerApp<Atlas> atlas;

}  // namespace

const GlyphAtlas::Entry& GlyphAtlas::Find(const GlyphShape& shape) {
  atlas->EmptyIfFull();
  const auto [found, isNew] = atlas->entries.try_emplace(shape);
  if (isNew) found->second = atlas->Add(GlyphPicture::Of(shape));
  return found->second;
}

int GlyphAtlas::Made() { return atlas->made; }
