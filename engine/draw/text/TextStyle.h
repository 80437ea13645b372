#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Vec.h"
#include "engine/objects/Enum.h"

NAMED_ENUM(TextAlign, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight);

// What becomes of a text that is too large for its box: it sticks out, ends in "…", or just ends.
NAMED_ENUM(TextOverflow, Show, Ellipsis, Cut);

// How a text is lettered. Only `size` is in the object's units; all other lengths are in em, shares of the size.
struct TextStyle {
  static constexpr float kUsualOutline = 0.085f;
  static constexpr Vec2 kUsualShadow{0, -0.07f};

  // Names of files in fonts/; each character is taken from the first that has it.
  std::shared_ptr<const std::vector<std::string>> fonts;
  float size = 38;
  // To fit its box the text may shrink to this share of its size.
  float leastShare = 1;
  TextAlign align = TextAlign::Center;
  bool wrap = true;
  TextOverflow overflow = TextOverflow::Show;
  float lineStep = 1.4f;
  float spacing = 0;
  // For numbers that run: all digits stand in cells of one width.
  bool equalDigits = false;

  Color color;
  // The colour at the baseline, when it is not the one at the top of the letters.
  std::optional<Color> gradient;
  Color outlineColor = Color::Clear();
  float outline = 0;
  // The outlined shape once more, moved; none while it is not moved or blurred.
  Vec2 shadow;
  float shadowBlur = 0;
  // Without a colour of its own it has the outline's.
  std::optional<Color> shadowColor;
};
