#include "engine/math/Color.h"

#include <charconv>
#include <cstdio>

#include "engine/math/Vec.h"

std::optional<Color> Color::Parse(std::string_view text) {
  if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return std::nullopt;
  unsigned value = 0;
  const char* last = text.data() + text.size();
  if (std::from_chars(text.data() + 1, last, value, 16).ptr != last) return std::nullopt;
  return text.size() == 7 ? Rgb(value) : Rgb(value >> 8).WithAlpha(float(value & 255) / 255);
}

std::string Color::ToText() const {
  const auto byte = [](float channel) { return unsigned(std::lround(Clamp01(channel) * 255)); };
  char text[10];
  std::snprintf(text, sizeof text, "#%02x%02x%02x%02x", byte(r), byte(g), byte(b), byte(a));
  return {text, byte(a) == 255 ? 7u : 9u};
}
