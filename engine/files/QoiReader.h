#pragma once

#include <array>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "engine/files/Picture.h"

// Reads a QOI picture (qoiformat.org) piece by piece, so that the pixels of a large atlas page never have to be in
// memory all at once. QOI is decoded several times faster than PNG. Debian 12 has no library for it. Most callers
// should use Picture::Decode.
class QoiReader {
 public:
  static constexpr std::string_view kSignature = "qoif";

  // Returns nullopt if the data is no QOI picture, or is too short for the size in its header.
  static std::optional<QoiReader> Open(std::string bytes);

  int Width() const { return width; }
  int Height() const { return height; }
  // Reads the next pixels, row by row from the upper left corner. Returns false if the data ends too early.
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
