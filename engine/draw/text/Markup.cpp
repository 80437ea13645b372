/*
 * Turns text with tags into characters and a list of marks, with an index for each character that
 * says which marks it has. The source is first split into pieces, then opening and closing tags
 * are paired, and only then are characters and marks written. Pairing must come first, because a
 * tag without a partner or with a bad value is shown as it was written. The pieces are views of
 * the source, which must stay alive during parsing.
 */
#include "engine/draw/text/Markup.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/draw/text/Utf8.h"
#include "engine/objects/Strings.h"

namespace {

// Counts both angle brackets. A `<` that isn't closed within this length is plain text.
constexpr size_t kLongestTag = 200;
constexpr float kMinScale = 0.1f;
constexpr float kMaxScale = 10;

// A part of the source: plain text, or something that looks like a tag. `paired` is true if an opening and a closing
// tag belong together.
struct Piece {
  enum Role { Text, Single, Opening, Closing };

  std::string_view written;
  Role role = Text;
  std::string name;
  std::string_view value;
  bool paired = false;
};

Piece ReadTag(std::string_view written) {
  std::string_view inside = written.substr(1, written.size() - 2);
  if (inside.starts_with('/')) return {written, Piece::Closing, Strings::Lower(inside.substr(1))};
  // The value keeps its `#`, and the tag is closed by </color>.
  if (inside.starts_with('#')) return {written, Piece::Opening, "color", inside};
  const size_t equals = inside.find('=');
  Piece tag{written, Piece::Opening, Strings::Lower(inside.substr(0, equals))};
  if (equals != inside.npos) tag.value = inside.substr(equals + 1);
  if (tag.value.size() > 1 && tag.value.front() == '"' && tag.value.back() == '"') {
    tag.value = tag.value.substr(1, tag.value.size() - 2);
  }
  if (inside == "br/") tag.name = "br";
  if (tag.name == "br" || tag.name == "lt" || (tag.name == "sprite" && !tag.value.empty())) tag.role = Piece::Single;
  return tag;
}

std::vector<Piece> SplitAtTags(std::string_view text) {
  std::vector<Piece> pieces;
  while (!text.empty()) {
    // Another `<` before the `>` also ends the search, so "<b <i>" becomes the text "<b " and the
    // tag "<i>".
    const size_t end = text.front() == '<' ? text.substr(0, kLongestTag).find_first_of("<>", 1) : text.npos;
    const bool isTag = end != text.npos && text[end] == '>';
    // Searching from 1 gives each piece at least one character, so the loop ends even if the text
    // starts with a stray `<`.
    const std::string_view written = text.substr(0, isTag ? end + 1 : text.find('<', 1));
    pieces.push_back(isTag ? ReadTag(written) : Piece{written});
    text.remove_prefix(written.size());
  }
  return pieces;
}

class Parser {
 public:
  Parser(float size, Markup::ColorLookup colorOf) : size(size), colorOf(colorOf) {}

  Markup Parse(std::string_view text) {
    std::vector<Piece> pieces = SplitAtTags(text);
    Pair(pieces);
    for (const Piece& piece : pieces) Take(piece);
    return std::move(markup);
  }

 private:
  // Removes the latest tag of that name from the open tags, and returns it. Returns null if there is none.
  template <class Tag>
  static Tag* Close(std::vector<Tag*>& tags, const std::string& name) {
    const auto found = std::find_if(tags.rbegin(), tags.rend(), [&](Tag* tag) { return tag->name == name; });
    if (found == tags.rend()) return nullptr;
    Tag* const tag = *found;
    // The base of a reverse iterator is one element further on, so the next one's base points at
    // the found tag itself.
    tags.erase(std::next(found).base());
    return tag;
  }

  // Tries each opening tag on spare marks, and lets only those that work wait for a partner. In
  // "<size=abc>x</size>" the first tag fails, so the second finds no partner and both stay text.
  // Tags may cross: in "<b><i></b>x</i>" the x is italic. `waiting` points into `pieces`, so that
  // vector must not grow here.
  void Pair(std::vector<Piece>& pieces) const {
    std::vector<Piece*> waiting;
    for (Piece& piece : pieces) {
      if (Marks trial; piece.role == Piece::Opening && Apply(piece, trial)) waiting.push_back(&piece);
      if (piece.role != Piece::Closing) continue;
      if (Piece* const opening = Close(waiting, piece.name)) opening->paired = piece.paired = true;
    }
  }

  void Take(const Piece& piece) {
    if (piece.role == Piece::Single && piece.name == "lt") return Append(U"<");
    if (piece.role == Piece::Single) return piece.name == "br" ? Append(U"\n") : AppendPicture(piece.value);
    if (!piece.paired) return Append(Utf8::Decode(piece.written));
    if (piece.role == Piece::Opening) {
      open.push_back(&piece);
    } else {
      Close(open, piece.name);
    }
    // Builds the marks anew from all open tags, oldest first, so an inner tag wins and closing it
    // brings back the outer value. Nested sizes replace each other and don't multiply.
    Marks& marks = markup.marks.emplace_back();
    for (const Piece* const tag : open) Apply(*tag, marks);
  }

  void Append(std::u32string_view codes) {
    markup.codes += codes;
    // Only the new characters get an index, that of the latest marks.
    markup.marksIndex.resize(markup.codes.size(), int(markup.marks.size()) - 1);
  }

  void AppendPicture(std::string_view name) {
    // This must be a copy, because adding to `marks` can move its elements. The picture gets marks
    // of its own, and the text after it goes on with the earlier ones.
    const Marks around = markup.marks.back();
    markup.marks.emplace_back(around).picture = name;
    Append({&Markup::kPicture, 1});
    markup.marks.push_back(around);
  }

  // Returns false for an unknown name or an unusable value. It may have changed `marks` even then.
  bool Apply(const Piece& tag, Marks& marks) const {
    if (tag.name == "b") return marks.bold = true;
    if (tag.name == "i") return marks.italic = true;
    if (tag.name == "u") return marks.underlined = true;
    if (tag.name == "s") return marks.struck = true;
    if (tag.name == "link") return !(marks.link = tag.value).empty();
    if (tag.name == "color") return (marks.color = colorOf(tag.value)).has_value();
    return tag.name == "size" && ApplySize(tag.value, marks);
  }

  // Reads the value of a <size> tag: "120%", "40", "+4" or "-4".
  bool ApplySize(std::string_view value, Marks& marks) const {
    const bool added = value.starts_with('+') || value.starts_with('-');
    const bool share = value.ends_with('%');
    // from_chars reads a minus but no plus. At size 20, "40" gives 2, "+4" gives 1.2, "-4" gives
    // 0.8 and "120%" gives 1.2.
    if (value.starts_with('+')) value.remove_prefix(1);
    if (share) value.remove_suffix(1);
    float number = 0;
    const auto [end, error] = std::from_chars(value.data(), value.data() + value.size(), number);
    const float scale = (added ? 1 : 0) + number / (share ? 100 : size);
    // from_chars also accepts "inf" and "nan", and the division can overflow, so the scale is
    // checked as well.
    if (error != std::errc() || end != value.data() + value.size() || !std::isfinite(scale)) return false;
    marks.scale = std::clamp(scale, kMinScale, kMaxScale);
    return true;
  }

  float size;
  Markup::ColorLookup colorOf;
  Markup markup;
  std::vector<const Piece*> open;
};

}  // namespace

Markup Markup::Plain(std::string_view text) {
  Markup markup{Utf8::Decode(text)};
  markup.marksIndex.resize(markup.codes.size());
  return markup;
}

std::string Markup::Literal(std::string_view text) { return Strings::Replace(text, "<", "<lt>"); }

Markup Markup::Parse(std::string_view text, float size, ColorLookup colorOf) {
  return text.find('<') == text.npos ? Plain(text) : Parser(size, colorOf).Parse(text);
}

// `length` must be from 0 to the number of characters. The added character looks like the one
// before it, but has its own marks, so that it doesn't become a picture when it follows one.
Markup Markup::EndedWith(int length, char32_t last) const {
  Markup ended{codes.substr(0, length) + last, {marksIndex.begin(), marksIndex.begin() + length}, marks};
  ended.marksIndex.push_back(int(marks.size()));
  ended.marks.push_back(length > 0 ? MarksAt(length - 1) : Marks());
  ended.marks.back().picture.clear();
  return ended;
}
