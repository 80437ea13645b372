#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Color.h"

// How the tags around a character change its look.
struct Marks {
  std::optional<Color> color;
  float scale = 1;
  bool bold = false;
  bool italic = false;
  bool underlined = false;
  bool struck = false;
  std::string link;
  // The name in a <sprite> tag. Only set for the one character that stands for the picture.
  std::string picture;
};

// A text without its tags. MarksAt tells what the tags mean for each character.
struct Markup {
  static constexpr char32_t kPicture = 0xFFFC;

  using ColorLookup = std::optional<Color> (*)(std::string_view name);

  static Markup Plain(std::string_view text);
  // Makes a player's text fit to be part of a text with tags. Each "<" becomes the tag <lt>, which is shown as "<".
  static std::string Literal(std::string_view text);
  // `size` is the size of the text, which <size=40> is compared with. Tags that are unknown, wrong or not closed stay
  // in the text.
  static Markup Parse(std::string_view text, float size, ColorLookup colorOf);

  const Marks& MarksAt(int index) const { return marks[marksIndex[index]]; }
  // Returns the first `length` characters, followed by `last`, which looks like the character before it.
  Markup EndedWith(int length, char32_t last) const;

  std::u32string codes;
  std::vector<int> marksIndex;
  std::vector<Marks> marks{1};
};
