#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/draw/text/TextStyle.h"
#include "engine/objects/Description.h"

// A text shrinks between these two sizes until it fits into its box. If both are 0, it doesn't shrink.
struct TextFit {
  void Read(const Json::Node& node, Reading& reading);
  Json::Node Write() const;

  float least = 0;
  float most = 0;
};

// An outline or a shadow, as a template writes it. The colour and the lengths may be missing. An outline has one
// length, its width; a shadow has x, y and blur.
struct TextRim {
  void Read(const Json::Node& node, Reading& reading);
  Json::Node Write() const;

  bool on = true;
  std::optional<Color> color;
  std::vector<float> lengths;
};

// The fields in which a style of the theme, or a single Text, differs from the style that it is based on. Theme.h
// explains how templates write them.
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
