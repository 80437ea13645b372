#pragma once

#include <optional>
#include <string>

#include "engine/draw/text/TextStyle.h"
#include "engine/objects/Description.h"

// What a style of the theme, or a single Text, makes different from the style that it starts from. Theme.h tells how
// the fields are written.
struct StyleChanges {
  // Both 0 is off.
  struct Fit {
    void Read(const Json::Node& node, Reading& reading);
    Json::Node Write() const;

    float least = 0;
    float most = 0;
  };

  // An outline or a shadow: on or off, and what is given of its colour and its lengths.
  struct Rim {
    void Read(const Json::Node& node, Reading& reading);
    Json::Node Write() const;

    bool on = true;
    std::optional<Color> color;
    std::vector<float> lengths;
  };

  static void Describe(Description<StyleChanges>& type);
  void ApplyTo(TextStyle& style) const;

  std::optional<std::string> font;
  std::optional<float> size;
  std::optional<Fit> fit;
  std::optional<TextAlign> align;
  std::optional<bool> wrap;
  std::optional<TextOverflow> overflow;
  std::optional<float> lineStep;
  std::optional<float> spacing;
  std::optional<bool> equalDigits;
  std::optional<Color> gradient;
  std::optional<Rim> outline;
  std::optional<Rim> shadow;
};
