#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Vec.h"
#include "engine/objects/Enum.h"

NAMED_ENUM(TextAlign, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight);

// What happens to a text that is too large for its box: it sticks out, ends in "…", or is just cut.
NAMED_ENUM(TextOverflow, Show, Ellipsis, Cut);

// How a text looks. `size` is in units of the object. All other lengths are in em, which means shares of `size`.
struct TextStyle {
  static constexpr float kUsualOutline = 0.085f;
  static constexpr Vec2 kUsualShadow{0, -0.07f};

  // The names of files in fonts/. Each character is taken from the first file that has it.
  std::shared_ptr<const std::vector<std::string>> fonts;
  float size = 38;
  // To fit into its box, the text may shrink to this share of its size. At 1 it doesn't shrink.
  float leastShare = 1;
  TextAlign align = TextAlign::Center;
  bool wrap = true;
  TextOverflow overflow = TextOverflow::Show;
  float lineStep = 1.4f;
  float spacing = 0;
  // Makes all digits equally wide, so that a number that counts up doesn't shake.
  bool equalDigits = false;

  Color color;
  // The colour at the baseline. `color` is then only the colour at the top of the letters.
  std::optional<Color> gradient;
  Color outlineColor = Color::Clear();
  float outline = 0;
  // How far the shadow is moved. The shadow has the shape of the letters with their outline. If `shadow` and
  // `shadowBlur` are both 0, there is none.
  Vec2 shadow;
  float shadowBlur = 0;
  // If not set, the shadow has the colour of the outline.
  std::optional<Color> shadowColor;
};
