#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/draw/text/TextStyle.h"
#include "engine/objects/Description.h"

// The sizes between which a text shrinks to its box; both 0 is off.
struct TextFit {
  void Read(const Json::Node& node, Reading& reading);
  Json::Node Write() const;

  float least = 0;
  float most = 0;
};

// An outline or a shadow: on or off, and what is given of its colour and its lengths.
struct TextRim {
  void Read(const Json::Node& node, Reading& reading);
  Json::Node Write() const;

  bool on = true;
  std::optional<Color> color;
  std::vector<float> lengths;
};

// What a style of the theme, or a single Text, makes different from the style that it starts from. Theme.h tells how
// the fields are written.
struct StyleChanges {
  static void Describe(Description<StyleChanges>& type);
  void ApplyTo(TextStyle& style) const;

  std::optional<std::string> font;
  std::optional<float> size;
  std::optional<TextFit> fit;
  std::optional<TextAlign> align;
  std::optional<bool> wrap;
  std::optional<TextOverflow> overflow;
  std::optional<float> lineStep;
  std::optional<float> spacing;
  std::optional<bool> equalDigits;
  std::optional<Color> gradient;
  std::optional<TextRim> outline;
  std::optional<TextRim> shadow;
};
