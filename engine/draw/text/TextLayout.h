#pragma once

#include <memory>
#include <vector>

#include "engine/draw/text/ShapedText.h"
#include "engine/math/Box.h"

// A shaped text fitted into a box and broken into lines. Lengths are in the box's units.
class TextLayout {
 public:
  // The baseline stands this many em below the middle of its line.
  static constexpr float kBaseline = 0.36f;

  struct Line {
    // The line's letters, with the spaces at its end.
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

  // What the text needs at its full size when lines may be `width` long; 0 or less is any length.
  static Vec2 Measure(const ShapedText& text, const TextStyle& style, float width);

  TextLayout() = default;
  // A side of the box that has no length sets no limit.
  TextLayout(std::shared_ptr<const ShapedText> text, const TextStyle& style, const Box& box);

  // What is shown: the text that was given, or its beginning and an ellipsis.
  const ShapedText& Text() const { return *text; }
  // After fitting.
  float Size() const { return size; }
  // At least one.
  const std::vector<Line>& Lines() const { return lines; }
  // For each letter that is shown.
  const std::vector<Place>& Places() const { return places; }
  Box Bounds() const;
  // Whether something was left out, or sticks out of the box.
  bool IsCut() const { return cut; }

  // As wide as the letter and as high as its line.
  Box BoxOf(int letter) const;
  // The caret before that letter, or behind the last: a box without width.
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
