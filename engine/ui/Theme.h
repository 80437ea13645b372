#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/text/TextStyle.h"

// Colours, text styles and frames by name, from content/theme.json. An entry named like the language of Terms ("pt",
// then "pt-BR"; "cs sk" serves both) replaces colours, fonts, frames and single fields of styles.
//
// A style has these fields; lengths are in units at the style's size and grow and shrink with it:
//   "from": another style        "font": a list of "fonts"      "size": 38      "fit": [28, 38], or false
//   "color", "gradient" (the colour at the baseline)            "align": "top left" ... "center" ... "bottom right"
//   "outline": [colour, width], a colour alone for the usual width, or false
//   "shadow": [colour, x, y], [colour, x, y, blur], false, or for the usual drop a colour alone or true (the outline's)
//   "wrap", "equalDigits": true or false      "overflow": "show", "ellipsis", "cut"
//   "lineStep", "spacing": in em
class Theme {
 public:
  // The style of a text that names none.
  static constexpr std::string_view kDefaultStyle = "body";

  // Unknown names are faults, and give white, the default style and the placeholder picture.
  static Color GetColor(std::string_view name);
  static const TextStyle& Style(std::string_view name);
  // The path of a sprite.
  static std::string Frame(std::string_view name);

  // The colour of the theme by its name; also "#rrggbb" and "#rrggbbaa".
  static std::optional<Color> FindColor(std::string_view name);
  // Good until the language or the theme changes.
  static const TextStyle* FindStyle(std::string_view name);
  // The path of the sprite for <sprite=3>, empty when there is none; any other name is a path itself.
  static std::string Picture(std::string_view numberOrPath);

  // The font files that a name of "fonts" stands for, in the order in which they are tried.
  static std::shared_ptr<const std::vector<std::string>> Fonts(std::string_view name);

  static std::vector<std::string> ColorNames();
  static std::vector<std::string> StyleNames();

  // For Terms: the file is read again when it is next needed. A change of the file itself reaches all texts at once.
  static void Forget();
};
