#pragma once

#include <optional>
#include <string>
#include <string_view>

// The channels go from 0 to 1, and red, green and blue aren't multiplied by alpha. The default is white, which changes
// nothing as a tint.
struct Color {
  float r = 1;
  float g = 1;
  float b = 1;
  float a = 1;

  static constexpr Color White() { return {}; }
  static constexpr Color Black() { return {0, 0, 0, 1}; }
  static constexpr Color Clear() { return {0, 0, 0, 0}; }
  static constexpr Color Rgb(unsigned hex) {
    return {float(hex >> 16 & 255) / 255, float(hex >> 8 & 255) / 255, float(hex & 255) / 255, 1};
  }
  // Reads "#rrggbb" or "#rrggbbaa". Returns nullopt for any other text.
  static std::optional<Color> Parse(std::string_view text);
  std::string ToText() const;

  constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
  constexpr Color operator+(Color other) const { return {r + other.r, g + other.g, b + other.b, a + other.a}; }
  constexpr Color operator-(Color other) const { return {r - other.r, g - other.g, b - other.b, a - other.a}; }
  constexpr Color operator*(Color other) const { return {r * other.r, g * other.g, b * other.b, a * other.a}; }
  constexpr Color operator*(float factor) const { return {r * factor, g * factor, b * factor, a * factor}; }
  constexpr bool operator==(const Color&) const = default;
};
