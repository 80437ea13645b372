/*
 * Decodes a QOI stream in pieces of any length. Open checks the header and limits the picture's
 * size before a reader exists, and Read then turns operations into pixels until the caller's span
 * is full. Between two calls the reader keeps its place in the data, the last pixel, the pixels
 * still due from a run and the table of recent colors, so the pieces must be read in order.
 */
#include "engine/files/QoiReader.h"

namespace {

constexpr size_t kWidthAt = 4;
constexpr size_t kHeightAt = 8;
constexpr size_t kHeaderSize = 14;
// The end mark is longer than any operation. So an operation that begins before the end mark can't read past the data.
constexpr size_t kEndMarkSize = 8;
constexpr int kLongestRun = 62;

enum Operation { kDifference = 0x40, kLuma = 0x80, kRun = 0xc0, kRgb = 0xfe, kRgba = 0xff };

uint32_t BigEndian(const std::string& bytes, size_t first) {
  uint32_t number = 0;
  for (size_t i = 0; i < sizeof number; ++i) number = number << 8 | uint8_t(bytes[first + i]);
  return number;
}

Pixel Shifted(Pixel pixel, int red, int green, int blue) {
  // The casts wrap around, as the format requires: 255 + 1 gives 0.
  return {uint8_t(pixel.r + red), uint8_t(pixel.g + green), uint8_t(pixel.b + blue), pixel.a};
}

}  // namespace

std::optional<QoiReader> QoiReader::Open(std::string bytes) {
  if (bytes.size() < kHeaderSize + kEndMarkSize || !bytes.starts_with(kSignature)) return std::nullopt;
  const uint32_t width = BigEndian(bytes, kWidthAt);
  const uint32_t height = BigEndian(bytes, kHeightAt);
  if (std::min(width, height) == 0 || std::max(width, height) > Picture::kLongestSide) return std::nullopt;
  // One byte yields at most 62 pixels, in a run. So a short file whose header claims a huge size
  // is refused here.
  if (size_t(width) * height > bytes.size() * kLongestRun) return std::nullopt;
  return QoiReader(std::move(bytes), int(width), int(height));
}

QoiReader::QoiReader(std::string bytes, int width, int height)
    : bytes(std::move(bytes)), width(width), height(height), position(kHeaderSize) {}

bool QoiReader::Read(std::span<Pixel> pixels) {
  const auto* const data = reinterpret_cast<const uint8_t*>(bytes.data());
  const uint8_t* const endMark = data + bytes.size() - kEndMarkSize;
  const uint8_t* in = data + position;
  Pixel* const table = recent.data();
  Pixel* const end = pixels.data() + pixels.size();
  Pixel pixel = last;
  size_t due = repeats;
  for (Pixel* out = pixels.data();;) {
    for (; due > 0 && out < end; --due) *out++ = pixel;
    // Stops before the next operation is read, so a run that is longer than the span goes on in
    // the next call.
    if (out == end) break;
    if (in >= endMark) return false;

    const int code = *in++;
    const int value = code & ~kRun;
    due = 1;
    if (code >= kRgb) {
      pixel = {in[0], in[1], in[2], code == kRgba ? in[3] : pixel.a};
      in += code == kRgba ? 4 : 3;
    } else if (code >= kRun) {
      due += value;
    } else if (code >= kLuma) {
      const int green = value - 32;
      // Red and blue are stored relative to green. For the bytes 0xa5 0x97, green changes by 37 -
      // 32 = 5, red by 5 + 9 - 8 = 6 and blue by 5 + 7 - 8 = 4.
      pixel = Shifted(pixel, green + (*in >> 4) - 8, green, green + (*in & 15) - 8);
      ++in;
    } else if (code >= kDifference) {
      pixel = Shifted(pixel, (value >> 4) - 2, (value >> 2 & 3) - 2, (value & 3) - 2);
    } else {
      pixel = table[value];
    }
    table[(pixel.r * 3 + pixel.g * 5 + pixel.b * 7 + pixel.a * 11) % kRecentColors] = pixel;
  }
  position = in - data;
  repeats = due;
  last = pixel;
  return true;
}
