#include "engine/files/Qoi.h"

namespace {

constexpr size_t kHeaderSize = 14;
// Longer than any operation, so one that begins before the end mark cannot read past the data.
constexpr size_t kEndMarkSize = 8;
constexpr int kRecentColors = 64;
constexpr int kLongestRun = 62;

enum Operation { kDifference = 0x40, kLuma = 0x80, kRun = 0xc0, kRgb = 0xfe, kRgba = 0xff };

uint32_t BigEndian(const uint8_t* at) { return uint32_t(at[0]) << 24 | at[1] << 16 | at[2] << 8 | at[3]; }

Pixel Shifted(Pixel pixel, int red, int green, int blue) {
  return {uint8_t(pixel.r + red), uint8_t(pixel.g + green), uint8_t(pixel.b + blue), pixel.a};
}

bool DecodePixels(const uint8_t* in, const uint8_t* inEnd, Pixel* out, Pixel* outEnd) {
  Pixel recent[kRecentColors];
  Pixel pixel{0, 0, 0, 255};
  while (out < outEnd) {
    if (in >= inEnd) return false;
    const int code = *in++;
    const int value = code & ~kRun;
    if (code >= kRgb) {
      pixel = {in[0], in[1], in[2], code == kRgba ? in[3] : pixel.a};
      in += code == kRgba ? 4 : 3;
    } else if (code >= kRun) {
      for (int repeats = value; repeats > 0 && out + 1 < outEnd; --repeats) *out++ = pixel;
    } else if (code >= kLuma) {
      const int green = value - 32;
      pixel = Shifted(pixel, green + (*in >> 4) - 8, green, green + (*in & 15) - 8);
      ++in;
    } else if (code >= kDifference) {
      pixel = Shifted(pixel, (value >> 4) - 2, (value >> 2 & 3) - 2, (value & 3) - 2);
    } else {
      pixel = recent[value];
    }
    recent[(pixel.r * 3 + pixel.g * 5 + pixel.b * 7 + pixel.a * 11) % kRecentColors] = pixel;
    *out++ = pixel;
  }
  return true;
}

}  // namespace

std::optional<Picture> Qoi::Decode(std::string_view bytes) {
  if (bytes.size() < kHeaderSize + kEndMarkSize) return std::nullopt;
  const auto* const data = reinterpret_cast<const uint8_t*>(bytes.data());
  const uint32_t width = BigEndian(data + kSignature.size());
  const uint32_t height = BigEndian(data + kSignature.size() + sizeof width);
  if (std::min(width, height) == 0 || std::max(width, height) > Picture::kLongestSide) return std::nullopt;
  if (size_t(width) * height > bytes.size() * kLongestRun) return std::nullopt;

  Picture picture(static_cast<int>(width), static_cast<int>(height));
  Pixel* const pixels = picture.Pixels().data();
  const uint8_t* const endMark = data + bytes.size() - kEndMarkSize;
  if (!DecodePixels(data + kHeaderSize, endMark, pixels, pixels + picture.Pixels().size())) return std::nullopt;
  return picture;
}
