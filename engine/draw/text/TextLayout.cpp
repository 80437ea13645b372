#include "engine/draw/text/TextLayout.h"

#include <algorithm>
#include <limits>
#include <numeric>

namespace {

using Break = ShapedText::Break;
using Line = TextLayout::Line;

constexpr float kEndless = std::numeric_limits<float>::infinity();
// In em. Allows for rounding errors, so that a text always fits into the size that was measured for it.
constexpr float kTolerance = 0.005f;
// A text without enough room shrinks down to this share of its size before it is broken into more lines.
constexpr float kShrinkBeforeBreaking = 0.75f;
constexpr int kFittingRounds = 7;
constexpr float kCaretHeight = 1.1f;
constexpr char32_t kEllipsis = 0x2026;

// Returns `end`, moved back over the spaces before it.
int InkEnd(const ShapedText& text, int begin, int end) {
  while (end > begin && text.letters[end - 1].space) --end;
  return end;
}

float WidthOf(const ShapedText& text, int begin, int end) {
  float width = 0;
  for (int i = begin; i < end; ++i) width += text.letters[i].advance;
  return width;
}

// Returns the width of the letters from `begin` to the next good place for a break.
float PhraseWidth(const ShapedText& text, int begin) {
  int end = begin;
  while (end < text.Length() && (text.letters[end].breakAfter == Break::Never || text.letters[end].insidePhrase)) ++end;
  return WidthOf(text, begin, InkEnd(text, begin, std::min(end + 1, text.Length())));
}

float InkWidth(const ShapedText& text, const Line& line) {
  return WidthOf(text, line.begin, InkEnd(text, line.begin, line.end));
}

float ScaleOf(const ShapedText& text, const Line& line) {
  if (text.markup.marks.size() == 1 || line.begin == line.end) return 1;
  float scale = 0;
  for (int i = line.begin; i < line.end; ++i) scale = std::max(scale, text.markup.MarksAt(i).scale);
  return scale;
}

// In em. The extra room above the first line and below the last one, together. A text can do without it if its box is
// low.
float LeadingOf(const TextStyle& style) { return std::max(0.0f, style.lineStep - 1); }

// The lines of a text that is broken at a given width, and the size that they need. In em.
struct Block {
  Block(const ShapedText& text, const TextStyle& style, float width) {
    const float limit = (style.wrap ? width : kEndless) - 2 * style.outline + kTolerance;
    for (int begin = 0; begin < text.Length(); begin = lines.back().end) {
      lines.push_back({begin, LineEnd(text, begin, limit)});
    }
    if (lines.empty() || text.letters.back().breakAfter == Break::Forced) {
      lines.push_back({text.Length(), text.Length()});
    }
    for (const Line& line : lines) {
      size.x = std::max(size.x, InkWidth(text, line) + 2 * style.outline);
      size.y += ScaleOf(text, line) * style.lineStep;
    }
    inkHeight = size.y - LeadingOf(style);
  }

  int LineEnd(const ShapedText& text, int begin, float limit) {
    int lastBreak = 0;
    int lastPhrase = 0;
    float width = 0;
    for (int i = begin; i < text.Length(); ++i) {
      const ShapedText::Letter& letter = text.letters[i];
      width += letter.advance;
      if (width > limit && i > begin && !letter.space && !letter.joined) {
        splitsWord |= lastBreak == 0;
        if (lastPhrase && PhraseWidth(text, lastPhrase) <= limit) return lastPhrase;
        splitsPhrase |= lastBreak > 0 && text.letters[lastBreak - 1].insidePhrase;
        return lastBreak ? lastBreak : i;
      }
      if (letter.breakAfter == Break::Forced) return i + 1;
      if (letter.breakAfter != Break::Allowed) continue;
      lastBreak = i + 1;
      if (!letter.insidePhrase) lastPhrase = i + 1;
    }
    return text.Length();
  }

  bool FitsAcross(Vec2 room) const { return size.x <= room.x + 2 * kTolerance; }
  bool Fits(Vec2 room) const { return FitsAcross(room) && inkHeight <= room.y + kTolerance; }

  std::vector<Line> lines;
  Vec2 size;
  float inkHeight = 0;
  bool splitsWord = false;
  bool splitsPhrase = false;
};

float FittedSize(const ShapedText& text, const TextStyle& style, Vec2 room) {
  enum { Torn, Whole, Good };
  const auto looksAt = [&](float size) {
    const Block block(text, style, room.x / size);
    return !block.Fits(room / size) || block.splitsWord ? Torn : block.splitsPhrase ? Whole : Good;
  };
  if (style.leastShare >= 1) return style.size;
  const auto full = looksAt(style.size);
  if (full == Good) return style.size;

  const float least = style.size * style.leastShare;
  const Block unbroken(text, style, kEndless);
  const float unbrokenSize = std::min({style.size, room.x / unbroken.size.x, room.y / unbroken.inkHeight});
  if (!style.wrap || unbrokenSize >= style.size * kShrinkBeforeBreaking) return std::max(least, unbrokenSize);
  const float shrunk = std::max(least, style.size * kShrinkBeforeBreaking);
  if (full == Whole && looksAt(shrunk) != Good) return style.size;

  float fitting = full == Whole ? shrunk : std::max(least, unbrokenSize);
  float tooLarge = style.size;
  for (int round = 0; round < kFittingRounds; ++round) {
    const float middle = (fitting + tooLarge) / 2;
    (looksAt(middle) > full ? fitting : tooLarge) = middle;
  }
  return fitting;
}

// True if the lines may be broken at other places to look better. Text that is neither centred nor shrunk by its style
// may be in an input field. There, words would jump while the player types.
bool WantsBalance(const Block& block, const ShapedText& text, const TextStyle& style) {
  constexpr size_t kMaxLinesOfSpeech = 3;
  constexpr float kLonely = 0.25f;
  if (!style.wrap || block.lines.size() < 2 || block.splitsWord) return false;
  if (int(style.align) % 3 == 1) return true;
  return style.leastShare < 1 && block.lines.size() <= kMaxLinesOfSpeech &&
         InkWidth(text, block.lines.back()) < kLonely * block.size.x;
}

// Makes the lines about equally long, so that no word is alone on the last one.
void Balance(Block& block, const ShapedText& text, const TextStyle& style) {
  if (!WantsBalance(block, text, style)) return;
  float fitting = block.size.x;
  float tooNarrow = fitting / 2;
  for (int round = 0; round < kFittingRounds; ++round) {
    const float middle = (fitting + tooNarrow) / 2;
    Block narrower(text, style, middle);
    const bool fits = narrower.lines.size() == block.lines.size() && !narrower.splitsWord &&
                      narrower.splitsPhrase <= block.splitsPhrase && narrower.inkHeight <= block.inkHeight + kTolerance;
    (fits ? fitting : tooNarrow) = middle;
    if (fits) block = std::move(narrower);
  }
}

bool EndsSentence(const ShapedText& text, int next) {
  constexpr std::u32string_view kEnds = U".!?…。！？";
  const std::u32string_view before = std::u32string_view(text.markup.codes).substr(0, InkEnd(text, 0, next));
  const size_t last = before.find_last_not_of(U"\"'”“’»«)」』");
  return last != before.npos && kEnds.find(before[last]) != kEnds.npos;
}

// Breaks a text of two lines after a sentence, if both lines have room and the shorter one isn't much shorter.
void BreakAfterSentence(Block& block, const ShapedText& text, const TextStyle& style, Vec2 room) {
  constexpr float kMinShare = 0.4f;
  const bool isShown = int(style.align) % 3 == 1 || style.leastShare < 1;
  if (!isShown || !style.wrap || block.lines.size() != 2 || block.splitsWord) return;
  if (text.letters[block.lines[0].end - 1].breakAfter == Break::Forced) return;
  float narrowest = room.x - 2 * style.outline + kTolerance;
  for (int next = 1; next < text.Length(); ++next) {
    const ShapedText::Letter& letter = text.letters[next - 1];
    if (letter.breakAfter != Break::Allowed || letter.insidePhrase || !EndsSentence(text, next)) continue;
    const std::vector<Line> lines = {{0, next}, {next, text.Length()}};
    const auto [narrow, wide] = std::minmax({InkWidth(text, lines[0]), InkWidth(text, lines[1])});
    if (wide > narrowest || narrow < wide * kMinShare) continue;
    narrowest = wide;
    block.lines = lines;
  }
}

// Returns the letters of a line in their order from left to right. Begins with the most deeply nested writing
// direction: reverses every stretch of letters at that level or deeper, then does the same one level up.
std::vector<int> VisualOrder(const ShapedText& text, const Line& line) {
  const int inkEnd = InkEnd(text, line.begin, line.end);
  const auto levelOf = [&](int i) { return i < inkEnd ? text.letters[i].level : text.letters[i].paragraphLevel; };
  std::vector<int> order(line.end - line.begin);
  std::iota(order.begin(), order.end(), line.begin);
  int deepest = 0;
  for (const int i : order) deepest = std::max<int>(deepest, levelOf(i));
  for (int level = deepest; level > 0; --level) {
    const auto inside = [&](int i) { return levelOf(i) >= level; };
    for (auto from = order.begin(); (from = std::find_if(from, order.end(), inside)) != order.end();) {
      const auto to = std::find_if_not(from, order.end(), inside);
      std::reverse(from, to);
      from = to;
    }
  }
  return order;
}

bool RunsLeftwards(const ShapedText& text, const Line& line) {
  return line.begin < line.end && text.letters[line.begin].paragraphLevel == 1;
}

}  // namespace

Vec2 TextLayout::Measure(const ShapedText& text, const TextStyle& style, float width) {
  if (text.letters.empty() || style.size <= 0) return {};
  return Block(text, style, width > 0 ? width / style.size : kEndless).size * style.size;
}

TextLayout::TextLayout(std::shared_ptr<const ShapedText> shaped, const TextStyle& style, const Box& box)
    : text(std::move(shaped)) {
  const Vec2 room(box.Width() > 0 ? box.Width() : kEndless, box.Height() > 0 ? box.Height() : kEndless);
  size = std::max(FittedSize(*text, style, room), std::numeric_limits<float>::epsilon());
  Block block(*text, style, room.x / size);
  cut = !text->letters.empty() && !block.Fits(room / size);
  if (!cut) {
    Balance(block, *text, style);
    BreakAfterSentence(block, *text, style, room / size);
  }
  lines = std::move(block.lines);
  if (cut && style.overflow != TextOverflow::Show) Shorten(style, room / size);
  Arrange(style, box);
}

// Removes the lines that have no room, and all lines after the first one that is too long. Then cuts the last line to
// its room, with or without an ellipsis.
void TextLayout::Shorten(const TextStyle& style, Vec2 room) {
  const float width = room.x - 2 * style.outline + kTolerance;
  float height = ScaleOf(*text, lines[0]) * style.lineStep - LeadingOf(style);
  size_t kept = 1;
  for (; kept < lines.size() && InkWidth(*text, lines[kept - 1]) <= width; ++kept) {
    height += ScaleOf(*text, lines[kept]) * style.lineStep;
    if (height > room.y + kTolerance) break;
  }
  lines.resize(kept);
  Line& last = lines.back();
  if (InkEnd(*text, last.end, text->Length()) == last.end && InkWidth(*text, last) <= width) return;

  const bool dotted = style.overflow == TextOverflow::Ellipsis;
  const float dots = dotted ? ShapedText(Markup().EndedWith(0, kEllipsis), style).letters[0].advance : 0;
  float left = width - dots * ScaleOf(*text, last);
  int end = last.begin;
  while (end < last.end && (left -= text->letters[end].advance) >= 0) ++end;
  last.end = InkEnd(*text, last.begin, end);
  if (dotted) text = std::make_shared<ShapedText>(text->markup.EndedWith(last.end++, kEllipsis), style);
}

void TextLayout::Arrange(const TextStyle& style, const Box& box) {
  const float across = float(int(style.align) % 3) / 2;
  const int alignRow = int(style.align) / 3;
  const float down = float(alignRow) / 2;
  float spare = box.Height();
  for (const Line& line : lines) spare -= ScaleOf(*text, line) * style.lineStep * size;
  const float squeezed = box.Height() > 0 ? std::clamp(spare, -LeadingOf(style) * size, 0.0f) : 0;
  float top = box.max.y - squeezed / 2 - (spare - squeezed) * down;
  const float margin = style.outline * size;

  places.resize(lines.back().end);
  for (int i = 0; i < int(lines.size()); ++i) {
    Line& line = lines[i];
    const float em = ScaleOf(*text, line) * size;
    const float width = InkWidth(*text, line) * size;
    // Left-aligned text in a script that is read from the right begins at the right, if it may have several lines. A
    // label of one line stays at the left, beside the thing that it names.
    const bool mirrored = across == 0 && style.wrap && RunsLeftwards(*text, line);
    const float left = box.min.x + margin + (box.Width() - 2 * margin - width) * (mirrored ? 1 : across);
    line.box = {{left, top - em * style.lineStep}, {left + width, top}};
    line.baseline = line.box.Center().y - kBaseline * em;
    top = line.box.min.y;
    PlaceLetters(i);
  }
}

void TextLayout::PlaceLetters(int lineIndex) {
  const Line& line = lines[lineIndex];
  float x = RunsLeftwards(*text, line) ? line.box.max.x - WidthOf(*text, line.begin, line.end) * size : line.box.min.x;
  for (const int i : VisualOrder(*text, line)) {
    places[i] = {{x, line.baseline}, text->letters[i].advance * size, lineIndex};
    x += places[i].advance;
  }
}

Box TextLayout::Bounds() const {
  Box bounds = lines.front().box;
  for (const Line& line : lines) bounds = bounds.Including(line.box.min).Including(line.box.max);
  return bounds;
}

Box TextLayout::BoxOf(int letter) const {
  const Place& place = places[letter];
  const Box& line = lines[place.line].box;
  return {{place.origin.x, line.min.y}, {place.origin.x + place.advance, line.max.y}};
}

Box TextLayout::CaretAt(int letter) const {
  const auto standingAt = [&](float x, const Line& line) {
    return Box::Around({x, line.baseline + kBaseline * size}, {0, kCaretHeight * size});
  };
  const int count = int(places.size());
  const bool behind = letter >= count;
  if (count == 0 || (behind && lines.back().begin == count)) return standingAt(lines.back().box.min.x, lines.back());
  int index = std::clamp(letter, 0, count - 1);
  while (index > 0 && text->letters[index].joined) --index;
  const bool atRight = behind != (text->letters[index].level % 2 == 1);
  return standingAt(places[index].origin.x + (atRight ? places[index].advance : 0), lines[places[index].line]);
}

int TextLayout::NearestCaret(Vec2 point) const {
  const auto line =
      std::find_if(lines.begin(), lines.end() - 1, [&](const Line& at) { return point.y >= at.box.min.y; });
  const int last = line == lines.end() - 1 ? line->end : line->end - 1;
  const auto distanceTo = [&](int letter) { return std::abs(CaretAt(letter).min.x - point.x); };
  int nearest = line->begin;
  for (int i = line->begin + 1; i <= last; ++i) {
    if (distanceTo(i) < distanceTo(nearest)) nearest = i;
  }
  return nearest;
}
