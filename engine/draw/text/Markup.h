#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Color.h"

// What the tags around a character make of it.
struct Marks {
  std::optional<Color> color;
  float scale = 1;
  bool bold = false;
  bool italic = false;
  bool underlined = false;
  bool struck = false;
  std::string link;
  // Set for the one character that stands for a <sprite>.
  std::string picture;
};

// The characters of a text without its tags, each with its marks.
struct Markup {
  static constexpr char32_t kPicture = 0xFFFC;

  using ColorLookup = std::optional<Color> (*)(std::string_view name);

  static Markup Plain(std::string_view text);
  // A player's text made fit to stand inside one with tags: each "<" becomes the tag <lt>, which shows one.
  static std::string Literal(std::string_view text);
  // `size` is what <size=40> is measured against. Unknown, faulty and unclosed tags stay as they are written.
  static Markup Parse(std::string_view text, float size, ColorLookup colorOf);

  const Marks& MarksAt(int index) const { return marks[marksIndex[index]]; }
  // The first `length` characters and one more, which looks like the last of them.
  Markup EndedWith(int length, char32_t last) const;

  std::u32string codes;
  std::vector<int> marksIndex;
  std::vector<Marks> marks{1};
};
