/*
 * Holds what a texture is uploaded from. Of stores a picture, Coverage stores opacities, and Lazy
 * stores only the function that reads the pixels. Both forms of Update let TakeChange check the
 * part and mark its rows as stale before they write to the stored copy.
 */
#include "engine/draw/Texture.h"

#include "engine/draw/gpu/Renderer.h"
#include "engine/objects/Fault.h"

Texture::Rows Texture::RowsOf(const Picture& picture) {
  // The function keeps only a pointer, which each call moves on by the length of the span. It
  // doesn't check for the end of the picture, so the caller must not ask for more rows than there
  // are.
  return [next = picture.Pixels().data()](std::span<Pixel> rows) mutable {
    std::copy_n(std::exchange(next, next + rows.size()), rows.size(), rows.data());
  };
}

std::shared_ptr<Texture> Texture::Of(Picture picture) {
  if (picture.IsEmpty()) picture = Picture(1, 1);
  std::shared_ptr<Texture> texture(new Texture(picture.Width(), picture.Height()));
  texture->picture = std::move(picture);
  return texture;
}

std::shared_ptr<Texture> Texture::Lazy(int width, int height, Source source) {
  std::shared_ptr<Texture> texture(new Texture(width, height));
  texture->source = std::move(source);
  return texture;
}

std::shared_ptr<Texture> Texture::Coverage(int width, int height) {
  std::shared_ptr<Texture> texture(new Texture(width, height));
  texture->coverage.resize(size_t(width) * height);
  return texture;
}

Texture::~Texture() { Renderer::Release(*this); }

void Texture::Update(int x, int y, const Picture& part) {
  if (picture.IsEmpty()) return Fault::Report("Texture: only one that was made of a picture takes a picture");
  if (TakeChange(x, y, part.Width(), part.Height())) picture.Paste(part, x, y);
}

void Texture::Update(int x, int y, int partWidth, int partHeight, std::span<const uint8_t> opacity) {
  if (coverage.empty() || opacity.size() < size_t(partWidth) * partHeight) {
    return Fault::Report("Texture: the opacities do not fit it");
  }
  if (!TakeChange(x, y, partWidth, partHeight)) return;
  for (int row = 0; row < partHeight; ++row) {
    std::copy_n(&opacity[size_t(row) * partWidth], partWidth, &coverage[size_t(y + row) * width + x]);
  }
}

bool Texture::TakeChange(int x, int y, int partWidth, int partHeight) {
  if (partWidth <= 0 || partHeight <= 0) return false;
  if (x < 0 || y < 0 || x + partWidth > width || y + partHeight > height) {
    Fault::Report("Texture: an update lies outside it");
    return false;
  }
  // The stale rows form one range. On a new texture, a change of rows 2 to 4 sets it to 2 and 5,
  // and a change of rows 10 and 11 then widens it to 2 and 12, including the unchanged rows
  // between.
  upload.firstStale = upload.IsStale() ? std::min(upload.firstStale, y) : y;
  upload.endStale = std::max(upload.endStale, y + partHeight);
  return true;
}
