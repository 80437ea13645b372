#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Color.h"

// Eight bits for each channel, not premultiplied.
struct Pixel {
  uint8_t r = 0;
  uint8_t g = 0;
  uint8_t b = 0;
  uint8_t a = 0;

  static Pixel Of(Color color);
  Color ToColor() const;
  constexpr bool operator==(const Pixel&) const = default;
};

// Pixels in memory, in rows from the upper left corner. Workers may use it.
class Picture {
 public:
  static constexpr int kLongestSide = 8192;

  Picture() = default;
  Picture(int width, int height, Color fill = Color::Clear());
  // PNG, JPEG or QOI. None for anything else, for broken data, and for a size that is more than kLongestSide on a side
  // or `mostPixels` in all; that is read first.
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
  // What lies outside this picture comes out clear.
  Picture Part(int x, int y, int width, int height) const;
  // Replaces the pixels under `other`, whose upper left corner comes to x, y.
  void Paste(const Picture& other, int x, int y);

  std::string ToPng() const;
  // For tools and tests; the game writes ToPng() through UserFiles. Makes the folder; false when it cannot write.
  bool SavePng(const std::filesystem::path& file) const;

 private:
  int width = 0;
  int height = 0;
  std::vector<Pixel> pixels;
};
