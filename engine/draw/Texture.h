#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/files/Picture.h"

class Texture;
using TexturePtr = std::shared_ptr<const Texture>;

// A picture to draw with. Making one costs the graphics card nothing: the pixels go there when it is first drawn.
// Texture coordinates run from (0, 0) at the upper left to (1, 1). Main thread only.
class Texture {
 public:
  // Fills whole rows with the next pixels from the top.
  using Rows = std::function<void(std::span<Pixel>)>;
  // Begins a reading of all rows.
  using Source = std::function<Rows()>;

  // The picture must outlive them.
  static Rows RowsOf(const Picture& picture);

  static std::shared_ptr<Texture> Of(Picture picture);
  // `source` is asked at the first drawing, so never in a run that draws nothing; and again if the texture has left
  // the card because it was not drawn for long.
  static std::shared_ptr<Texture> Lazy(int width, int height, Source source);
  // White, with one byte of opacity for each pixel and clear at first: for glyphs and masks.
  static std::shared_ptr<Texture> Coverage(int width, int height);

  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;
  ~Texture();

  int Width() const { return width; }
  int Height() const { return height; }

  // Update replaces a part, which must lie inside, also while drawing. With a picture it is for a texture made by Of,
  // with an `opacity` of `height` rows of `width` bytes for one made by Coverage.
  void Update(int x, int y, const Picture& part);
  void Update(int x, int y, int width, int height, std::span<const uint8_t> opacity);

 private:
  friend class Renderer;
  friend class Residents;

  // What the renderer holds of it. Rows from `firstStale` up to `endStale` have changed since.
  struct Upload {
    bool IsStale() const { return firstStale < endStale; }

    unsigned name = 0;
    int renderer = 0;
    int firstStale = 0;
    int endStale = 0;
    // On Clock::SinceStart.
    double lastUse = 0;
  };

  Texture(int width, int height) : width(width), height(height) {}
  bool TakeChange(int x, int y, int partWidth, int partHeight);

  int width;
  int height;
  Source source;
  Picture picture;
  std::vector<uint8_t> coverage;
  mutable Upload upload;
};
