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

// A picture that can be drawn. Creating one is cheap: the pixels are copied to the graphics card when it is first
// drawn. Texture coordinates run from (0, 0) at the upper left to (1, 1). Use it on the main thread only.
class Texture {
 public:
  // Fills the span with the next rows of a picture, from top to bottom. The span holds whole rows.
  using Rows = std::function<void(std::span<Pixel>)>;
  // Starts to read a picture. Returns the function that reads its rows.
  using Source = std::function<Rows()>;

  // Returns a function that reads the rows of `picture`, which must outlive it.
  static Rows RowsOf(const Picture& picture);

  static std::shared_ptr<Texture> Of(Picture picture);
  // Makes a texture whose pixels are read when it is first drawn. In a run that draws nothing, `source` is never
  // called. If the texture isn't drawn for long, it is removed from graphics memory, and `source` is called again for
  // the next drawing.
  static std::shared_ptr<Texture> Lazy(int width, int height, Source source);
  // Makes a white texture with one byte of opacity for each pixel, for glyphs and masks. It begins fully transparent.
  static std::shared_ptr<Texture> Coverage(int width, int height);

  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;
  ~Texture();

  int Width() const { return width; }
  int Height() const { return height; }

  // These two replace a part of the texture, also while a picture is being drawn. The part must lie inside the texture.
  // The first is for textures made by Of. The second is for those made by Coverage; `opacity` has `height` rows of
  // `width` bytes.
  void Update(int x, int y, const Picture& part);
  void Update(int x, int y, int width, int height, std::span<const uint8_t> opacity);

 private:
  friend class Renderer;
  friend class UploadedTextures;

  // What the renderer knows about the texture. The rows from `firstStale` up to, but not including, `endStale` have
  // changed since they were copied to the graphics card.
  struct Upload {
    bool IsStale() const { return firstStale < endStale; }

    unsigned name = 0;
    int renderer = 0;
    int firstStale = 0;
    int endStale = 0;
    // When the texture was last drawn, as a time of Clock::SinceStart.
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
