#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Color.h"

// Eight bits for each channel. Red, green and blue are not multiplied by alpha.
struct Pixel {
  uint8_t r = 0;
  uint8_t g = 0;
  uint8_t b = 0;
  uint8_t a = 0;

  static Pixel Of(Color color);
  Color ToColor() const;
  constexpr bool operator==(const Pixel&) const = default;
};

// Pixels in memory, row by row from the upper left corner. Workers may use pictures too.
class Picture {
 public:
  static constexpr int kLongestSide = 8192;

  Picture() = default;
  Picture(int width, int height, Color fill = Color::Clear());
  // Decodes a PNG, JPEG or QOI file. Returns nullopt for other formats and for broken data. Also returns nullopt if a
  // side is longer than kLongestSide or the picture has more than `mostPixels`. That is checked before memory is
  // allocated.
  static std::optional<Picture> Decode(std::string_view bytes,
                                       int64_t mostPixels = int64_t(kLongestSide) * kLongestSide);

  int Width() const { return width; }
  int Height() const { return height; }
  bool IsEmpty() const { return pixels.empty(); }
  Pixel& At(int x, int y) { return pixels[size_t(y) * width + x]; }
  Pixel At(int x, int y) const { return pixels[size_t(y) * width + x]; }
  std::span<Pixel> Pixels() { return pixels; }
  std::span<const Pixel> Pixels() const { return pixels; }

  Picture Resized(int width, int height) const;
  // Returns a part of this picture. Where the part extends beyond the picture, it is transparent.
  Picture Part(int x, int y, int width, int height) const;
  // Copies `other` into this picture, with its upper left corner at x, y. The old pixels there are replaced, not
  // blended.
  void Paste(const Picture& other, int x, int y);

  std::string ToPng() const;
  // For tools and tests; the game writes ToPng() with UserFiles. Creates the folder if necessary. Returns false if the
  // file can't be written.
  bool SavePng(const std::filesystem::path& file) const;

 private:
  int width = 0;
  int height = 0;
  std::vector<Pixel> pixels;
};
