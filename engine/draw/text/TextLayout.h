#pragma once

#include <memory>
#include <vector>

#include "engine/draw/text/ShapedText.h"
#include "engine/math/Box.h"

// A shaped text fitted into a box and broken into lines. Lengths are in the box's units.
class TextLayout {
 public:
  // How far the baseline is below the middle of its line, in em.
  static constexpr float kBaseline = 0.36f;

  struct Line {
    // The letters of the line, including the spaces at its end.
    int begin = 0;
    int end = 0;
    // Around the letters, without the spaces at the end.
    Box box;
    float baseline = 0;
  };

  struct Place {
    // The left end of the letter's baseline.
    Vec2 origin;
    float advance = 0;
    int line = 0;
  };

  // Returns the size that the text needs if it doesn't shrink. A line can be up to `width` long; 0 or less means any
  // length.
  static Vec2 Measure(const ShapedText& text, const TextStyle& style, float width);

  TextLayout() = default;
  // If the box has no width or no height, the text is not limited on that axis.
  TextLayout(std::shared_ptr<const ShapedText> text, const TextStyle& style, const Box& box);

  // The text that is shown: the original, or its beginning with an ellipsis.
  const ShapedText& Text() const { return *text; }
  // The size of the letters after the text has shrunk to fit.
  float Size() const { return size; }
  // Has at least one line, even if the text is empty.
  const std::vector<Line>& Lines() const { return lines; }
  // One for each letter that is shown.
  const std::vector<Place>& Places() const { return places; }
  Box Bounds() const;
  // True if a part of the text is left out, or sticks out of the box.
  bool IsCut() const { return cut; }

  // As wide as the letter and as high as its line.
  Box BoxOf(int letter) const;
  // Returns the caret before this letter, or after the last one. It is a box without width.
  Box CaretAt(int letter) const;
  int NearestCaret(Vec2 point) const;

 private:
  void Shorten(const TextStyle& style, Vec2 room);
  void Arrange(const TextStyle& style, const Box& box);
  void PlaceLetters(int line);

  std::shared_ptr<const ShapedText> text;
  float size = 0;
  std::vector<Line> lines;
  std::vector<Place> places;
  bool cut = false;
};
