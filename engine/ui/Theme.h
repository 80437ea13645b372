#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/text/TextStyle.h"

// Colours and text styles by name, from content/theme.json. Entries that are named like a language change colours,
// fonts and single fields of styles for that language: "pt" for all kinds of Portuguese, "pt-BR" for one, "cs sk" for
// two languages.
//
// A style has these fields. Lengths are in units at the style's size, and grow and shrink with the text:
//   "from": another style        "font": a list of "fonts"      "size": 38      "fit": [28, 38], or false
//   "color", "gradient" (the colour at the baseline)            "align": "top left" ... "center" ... "bottom right"
//   "outline": [colour, width], or a colour for the usual width, or false
//   "shadow": [colour, x, y] or [colour, x, y, blur], or a colour for the usual shadow, or false;
//             true is the usual shadow in the colour of the outline
//   "wrap", "equalDigits": true or false      "overflow": "show", "ellipsis", "cut"
//   "lineStep", "spacing": in em
class Theme {
 public:
  // The style of a text that doesn't name one.
  static constexpr std::string_view kDefaultStyle = "body";

  // These two report an unknown name as a fault, and return white or the default style.
  static Color GetColor(std::string_view name);
  static const TextStyle& Style(std::string_view name);

  // Takes the name of a colour in the theme, "#rrggbb" or "#rrggbbaa". Returns nullopt if it is none of these.
  static std::optional<Color> FindColor(std::string_view name);
  // Returns null for an unknown name. The style is valid until the language or the theme changes.
  static const TextStyle* FindStyle(std::string_view name);
  // For <sprite=3>, returns the path of the sprite with this number in the theme's "pictures", or an empty text if
  // there is none. Any other name is a path already, and is returned as it is.
  static std::string Picture(std::string_view numberOrPath);

  // The font files that belong to a name in "fonts". The first file that has a character is used for it.
  static std::shared_ptr<const std::vector<std::string>> Fonts(std::string_view name);

  static std::vector<std::string> ColorNames();
  static std::vector<std::string> StyleNames();

  // For Terms: reads the theme again when it is next needed. If theme.json changes while the game runs, all texts
  // follow by themselves.
  static void Forget();
};
