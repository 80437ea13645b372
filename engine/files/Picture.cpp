/*
 * Converts between image files and a vector of four-byte pixels, and resizes, cuts and combines
 * such pictures. Decode chooses the decoder by the first bytes of the data, not by a file name.
 * Part is a Paste into a new picture, and SavePng writes what ToPng returns.
 */
#include "engine/files/Picture.h"

#include <stb/stb_image.h>
#include <stb/stb_image_resize.h>
#include <stb/stb_image_write.h>

#include <climits>
#include <cstring>
#include <fstream>

#include "engine/files/QoiReader.h"
#include "engine/math/Vec.h"

namespace {

constexpr int kChannels = sizeof(Pixel);
constexpr int kAlphaChannel = 3;
constexpr std::string_view kPngSignature = "\x89PNG";
constexpr std::string_view kJpegSignature = "\xff\xd8\xff";

uint8_t ToByte(float share) { return uint8_t(Clamp01(share) * 255 + 0.5f); }

std::optional<Picture> DecodeQoi(std::string_view bytes, int64_t mostPixels) {
  std::optional<QoiReader> reader = QoiReader::Open(std::string(bytes));
  if (!reader || int64_t(reader->Width()) * reader->Height() > mostPixels) return std::nullopt;
  Picture picture(reader->Width(), reader->Height());
  if (!reader->Read(picture.Pixels())) return std::nullopt;
  return picture;
}

}  // namespace

Pixel Pixel::Of(Color color) { return {ToByte(color.r), ToByte(color.g), ToByte(color.b), ToByte(color.a)}; }

Color Pixel::ToColor() const { return {r / 255.0f, g / 255.0f, b / 255.0f, a / 255.0f}; }

Picture::Picture(int width, int height, Color fill)
    : width(std::max(width, 0)),
      height(std::max(height, 0)),
      pixels(size_t(this->width) * this->height, Pixel::Of(fill)) {}

std::optional<Picture> Picture::Decode(std::string_view bytes, int64_t mostPixels) {
  if (bytes.starts_with(QoiReader::kSignature)) return DecodeQoi(bytes, mostPixels);
  // This also decodes downloads. The library can read other formats too, but a manipulated download must not reach
  // those decoders.
  if (!bytes.starts_with(kPngSignature) && !bytes.starts_with(kJpegSignature)) return std::nullopt;
  // The library takes the length as an int.
  if (bytes.size() > INT_MAX) return std::nullopt;

  const auto* const data = reinterpret_cast<const stbi_uc*>(bytes.data());
  int width = 0;
  int height = 0;
  int channels = 0;
  // Reads only the header, so the size can be checked before any pixels are decoded.
  if (!stbi_info_from_memory(data, int(bytes.size()), &width, &height, &channels)) return std::nullopt;
  if (std::max(width, height) > kLongestSide || int64_t(width) * height > mostPixels) return std::nullopt;
  // Asks for four channels whatever the file has, so that the bytes match Pixel and can be copied
  // in one go.
  const std::unique_ptr<stbi_uc, decltype(&stbi_image_free)> decoded(
      stbi_load_from_memory(data, int(bytes.size()), &width, &height, &channels, kChannels), &stbi_image_free);
  if (!decoded) return std::nullopt;

  Picture picture(width, height);
  std::memcpy(static_cast<void*>(picture.pixels.data()), decoded.get(), picture.Pixels().size_bytes());
  return picture;
}

Picture Picture::Resized(int newWidth, int newHeight) const {
  Picture resized(newWidth, newHeight);
  // Below, the address of the first pixel is taken, which needs at least one pixel on both sides.
  if (IsEmpty() || resized.IsEmpty()) return resized;
  // Given the alpha channel, the library weights colors by alpha, so the hidden color of
  // transparent pixels doesn't bleed into the edges.
  stbir_resize_uint8_generic(&pixels[0].r, width, height, 0, &resized.pixels[0].r, newWidth, newHeight, 0, kChannels,
                             kAlphaChannel, 0, STBIR_EDGE_CLAMP, STBIR_FILTER_DEFAULT, STBIR_COLORSPACE_LINEAR,
                             nullptr);
  return resized;
}

Picture Picture::Part(int x, int y, int partWidth, int partHeight) const {
  Picture part(partWidth, partHeight);
  // With x = 10, column 10 of this picture lands in column 0. What Paste doesn't reach stays
  // clear.
  part.Paste(*this, -x, -y);
  return part;
}

void Picture::Paste(const Picture& other, int x, int y) {
  // Clips to the columns that both pictures share. With x = -3, a width of 5 and another picture
  // 10 wide, columns 0 to 4 are filled from its columns 3 to 7.
  const int left = std::max(x, 0);
  const int right = std::min(x + other.width, width);
  if (left >= right) return;
  for (int row = std::max(y, 0); row < std::min(y + other.height, height); ++row) {
    std::copy_n(&other.pixels[size_t(row - y) * other.width + (left - x)], right - left, &At(left, row));
  }
}

std::string Picture::ToPng() const {
  std::string png;
  // The library takes a plain function pointer, so the lambda can't capture `png` and gets it as
  // `text`.
  const auto append = [](void* text, void* bytes, int count) {
    static_cast<std::string*>(text)->append(static_cast<const char*>(bytes), count);
  };
  if (!IsEmpty()) stbi_write_png_to_func(append, &png, width, height, kChannels, pixels.data(), 0);
  return png;
}

bool Picture::SavePng(const std::filesystem::path& file) const {
  if (IsEmpty()) return false;
  std::error_code ignored;
  std::filesystem::create_directories(file.parent_path(), ignored);
  std::ofstream stream(file, std::ios::binary);
  // Flushes before the stream is tested. Otherwise an error such as a full disk could appear only
  // in the destructor, unnoticed.
  return bool(stream << ToPng() << std::flush);
}
