#pragma once

#include <array>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "engine/files/Picture.h"

// Reads the format of the atlas pages (qoiformat.org) piece by piece, so that a page need never stand in memory whole.
// It decodes several times faster than PNG; Debian 12 has no library for it. Most callers want Picture::Decode.
class QoiReader {
 public:
  static constexpr std::string_view kSignature = "qoif";

  // None unless the header is that of a picture which these bytes can hold.
  static std::optional<QoiReader> Open(std::string bytes);

  int Width() const { return width; }
  int Height() const { return height; }
  // The next pixels, in rows from the upper left. False when the data ends before them.
  bool Read(std::span<Pixel> pixels);

 private:
  static constexpr size_t kRecentColors = 64;

  QoiReader(std::string bytes, int width, int height);

  std::string bytes;
  int width;
  int height;
  size_t position;
  size_t repeats = 0;
  Pixel last{0, 0, 0, 255};
  std::array<Pixel, kRecentColors> recent;
};
