#include "engine/draw/text/ShapedText.h"

#include <fribidi.h>
#include <hb.h>
#include <linebreak.h>

#include <algorithm>
#include <array>
#include <memory>

#include "engine/draw/text/Font.h"
#include "engine/draw/text/JapanesePhrases.h"
#include "engine/draw/text/UnspacedWords.h"
#include "engine/draw/text/Utf8.h"

namespace {

using Break = ShapedText::Break;
using Letter = ShapedText::Letter;

constexpr float kDigitCell = 0.58f;
constexpr float kTabWidth = 1;
constexpr char32_t kFirstRightToLeft = 0x0590;
// An invisible character. It means that the one before it is an emoji, even if a plain font has it too.
constexpr char32_t kAsEmoji = 0xFE0F;

bool EndsLine(char32_t code) {
  return (code >= '\n' && code <= '\r') || code == 0x85 || code == 0x2028 || code == 0x2029;
}
bool IsSpace(char32_t code) {
  return code == ' ' || code == '\t' || code == 0x3000 || code == 0x200B || EndsLine(code);
}
bool IsControl(char32_t code) { return code < ' ' || (code >= 0x7F && code < 0xA0) || EndsLine(code); }
bool IsHangul(char32_t code) { return code >= 0xAC00 && code <= 0xD7A3; }
bool IsDigit(char32_t code) { return code >= '0' && code <= '9'; }

bool IsKana(char32_t code) { return code >= 0x3040 && code < 0x3100; }
// True for the narrow spaces that French and other languages write before some signs. Few fonts have all of them, but
// HarfBuzz makes them from the normal space.
bool IsNarrowSpace(char32_t code) { return (code >= 0x2000 && code <= 0x200A) || code == 0x202F || code == 0x205F; }

// True for the hyphen in "make-up", "show-off!" and "E-Mail". The line may not end there, because such a short part
// looks lost on a line of its own.
bool JoinsShortPart(const std::u32string& codes, size_t place) {
  constexpr size_t kShortest = 4;
  constexpr std::u32string_view kEnds = U" -\n.,;:!?…\"”“»«()";
  if (codes[place] != '-' || place == 0) return false;
  const size_t begin = codes.find_last_of(kEnds, place - 1) + 1;
  const size_t end = std::min(codes.find_first_of(kEnds, place + 1), codes.size());
  return begin < place && end > place + 1 && std::min(place - begin, end - place - 1) < kShortest;
}

// True for a space after a short word that begins a sentence or bracket, such as "¡Si" or "(or". At the end of a line,
// that word would look cut off.
bool OpensSentence(const std::u32string& codes, size_t space) {
  constexpr size_t kLongest = 3;
  constexpr std::u32string_view kOpening = U"¡¿«„“‘(";
  if (codes[space] != ' ' || space == 0) return false;
  const size_t begin = codes.find_last_of(U" \n", space - 1) + 1;
  return space - begin <= kLongest && kOpening.find(codes[begin]) != kOpening.npos;
}

// True for the space in "Mrs. Smith", which should stay on one line.
bool FollowsTitle(const std::u32string& codes, size_t space) {
  constexpr std::array<std::u32string_view, 5> kTitles = {U"Mr.", U"Mrs.", U"Dr.", U"Sr.", U"Sra."};
  if (codes[space] != ' ' || space == 0 || codes[space - 1] != '.') return false;
  const size_t begin = codes.find_last_of(U" \n\"“„«(", space - 1) + 1;
  return std::ranges::find(kTitles, std::u32string_view(codes).substr(begin, space - begin)) != kTitles.end();
}

// True for the space in "5 minutes": a number should stay with what it counts. In "Level 5 is over" the 5 counts
// nothing, which the no-break space before it shows.
bool FollowsNumber(const std::u32string& codes, size_t space) {
  constexpr char32_t kNoBreakSpace = 0xA0;
  if (codes[space] != ' ' || space == 0 || !IsDigit(codes[space - 1])) return false;
  if (IsDigit(codes[space + 1]) || ShapedText::IsPunctuation(codes[space + 1])) return false;
  const size_t before = codes.find_last_not_of(U"0123456789.,", space - 1);
  return before == codes.npos || before == 0 || codes[before] != kNoBreakSpace || IsDigit(codes[before - 1]);
}

// True if a break after `place` would leave one letter alone, on the first or the last line of the paragraph.
bool LeavesOneLetter(const std::u32string& codes, size_t place) {
  const auto holdsOne = [&](size_t from, int step) {
    int letters = 0;
    for (size_t i = from; i < codes.size() && !EndsLine(codes[i]) && letters < 2; i += step)
      letters += !ShapedText::IsPunctuation(codes[i]) && !IsSpace(codes[i]);
    return letters == 1;
  };
  return holdsOne(place + 1, 1) || holdsOne(place, -1);
}

// True for accents, joiners and the like, which must be shaped together with the letter before them.
bool LeansOnLetter(char32_t code) {
  switch (hb_unicode_general_category(hb_unicode_funcs_get_default(), code)) {
    case HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK:
    case HB_UNICODE_GENERAL_CATEGORY_SPACING_MARK:
    case HB_UNICODE_GENERAL_CATEGORY_ENCLOSING_MARK:
    case HB_UNICODE_GENERAL_CATEGORY_FORMAT: return true;
    default: return false;
  }
}

// Returns the character that the library for line breaks gets in place of the real one. That library doesn't know
// emoji, and half a flag makes it end the process. So an emoji is passed as a Chinese sign, beside which a line may
// end, and the rest of the emoji as accents, which stay with it.
utf32_t ForBreaks(const std::u32string& codes, size_t place) {
  constexpr char32_t kChinese = 0x4E00;
  constexpr char32_t kAccent = 0x0301;
  if (Utf8::ContinuesEmoji(codes, place)) return kAccent;
  const char32_t code = codes[place];
  return code == 0xFFFF || (code >= 0x1F000 && code <= 0x1FAFF) ? kChinese : code;
}

void FindBreaks(const std::u32string& codes, std::vector<Letter>& letters) {
  [[maybe_unused]] static const bool ready = (init_linebreak(), true);
  std::string breaks(codes.size(), LINEBREAK_NOBREAK);
  std::vector<utf32_t> units(codes.size());
  for (size_t i = 0; i < codes.size(); ++i) units[i] = ForBreaks(codes, i);
  set_linebreaks_utf32(units.data(), units.size(), nullptr, breaks.data());
  std::vector<bool> wordEnds;
  if (std::ranges::any_of(codes, UnspacedWords::HasLetter)) wordEnds = UnspacedWords::Ends(codes);
  for (size_t i = 0; i + 1 < wordEnds.size(); ++i) {
    if (wordEnds[i] && UnspacedWords::HasLetter(codes[i]) && UnspacedWords::HasLetter(codes[i + 1]))
      breaks[i] = LINEBREAK_ALLOWBREAK;
  }
  std::vector<bool> phraseEnds;
  if (std::ranges::any_of(codes, IsKana)) phraseEnds = JapanesePhrases::Ends(codes);
  for (size_t i = 0; i < codes.size(); ++i) {
    letters[i].space = IsSpace(codes[i]);
    if (breaks[i] == LINEBREAK_MUSTBREAK && EndsLine(codes[i])) letters[i].breakAfter = Break::Forced;
    // Korean is written with spaces and reads better when its words stay whole.
    const bool insideWord =
        JoinsShortPart(codes, i) || (!IsSpace(codes[i]) && (IsHangul(codes[i]) || IsHangul(codes[i + 1])));
    if (breaks[i] != LINEBREAK_ALLOWBREAK || insideWord) continue;
    letters[i].breakAfter = Break::Allowed;
    const bool endsPhrase = phraseEnds.empty() || letters[i].space || (phraseEnds[i] && !IsDigit(codes[i]));
    letters[i].insidePhrase = !endsPhrase || OpensSentence(codes, i) || FollowsTitle(codes, i) ||
                              FollowsNumber(codes, i) || LeavesOneLetter(codes, i);
  }
}

void FindLevels(std::u32string_view paragraph, std::span<Letter> letters) {
  if (std::ranges::all_of(paragraph, [](char32_t code) { return code < kFirstRightToLeft; })) return;
  const std::vector<FriBidiChar> units(paragraph.begin(), paragraph.end());
  const auto length = FriBidiStrIndex(units.size());
  std::vector<FriBidiCharType> types(length);
  std::vector<FriBidiBracketType> brackets(length);
  std::vector<FriBidiLevel> levels(length);
  FriBidiParType direction = FRIBIDI_PAR_ON;
  fribidi_get_bidi_types(units.data(), length, types.data());
  // Ignore signs that change the writing direction. Only players write them, and one in a name would turn the whole
  // sentence around it. The two marks of IsolateName are kept, because they prevent that.
  for (FriBidiCharType& type : types) {
    const bool isMark = type == FRIBIDI_TYPE_FSI || type == FRIBIDI_TYPE_PDI;
    if (FRIBIDI_IS_EXPLICIT(type) || (FRIBIDI_IS_ISOLATE(type) && !isMark)) type = FRIBIDI_TYPE_BN;
  }
  fribidi_get_bracket_types(units.data(), length, types.data(), brackets.data());
  if (!fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), length, &direction, levels.data())) return;
  for (int i = 0; i < length; ++i) {
    letters[i].level = levels[i];
    letters[i].paragraphLevel = FRIBIDI_IS_RTL(direction) ? 1 : 0;
  }
}

class Shaper {
 public:
  Shaper(ShapedText& text, const TextStyle& style) : text(text), codes(text.markup.codes), style(style) {}

  void Shape() {
    Run run;
    for (int i = 0; i < text.Length(); ++i) {
      const bool leans = run.font && LeansOnLetter(codes[i]) && text.letters[i].level == run.level;
      const Run next = leans ? run : RunAt(i, run);
      if (!next.Continues(run)) {
        ShapeRun(run, i);
        run = next;
      } else if (run.script == HB_SCRIPT_COMMON) {
        run.script = next.script;
      }
    }
    ShapeRun(run, text.Length());
  }

 private:
  // Characters that are shaped in one call. Pictures, tabs and ends of lines have no font, and get no glyphs.
  struct Run {
    bool Continues(const Run& before) const {
      return font == before.font && level == before.level && scale == before.scale &&
             (script == before.script || script == HB_SCRIPT_COMMON || before.script == HB_SCRIPT_COMMON);
    }

    int begin = 0;
    Font* font = nullptr;
    int level = 0;
    float scale = 1;
    hb_script_t script = HB_SCRIPT_COMMON;
  };

  Run RunAt(int index, const Run& before) const {
    const char32_t code = codes[index];
    const Marks& marks = text.markup.MarksAt(index);
    Run run{index, nullptr, text.letters[index].level, marks.scale};
    if (IsControl(code) || !marks.picture.empty()) return run;
    run.script = hb_unicode_script(hb_unicode_funcs_get_default(), code);
    if (run.script == HB_SCRIPT_INHERITED) run.script = HB_SCRIPT_COMMON;
    // East Asian scripts share some signs, such as "。". Take these from the font of the text before them.
    const bool shared = run.script == HB_SCRIPT_COMMON && code >= 0x3000 && before.font && before.font->Has(code);
    run.font = shared ? before.font : FontFor(index);
    return run;
  }

  Font* FontFor(int index) const {
    if (!style.fonts || style.fonts->empty()) return nullptr;
    const char32_t code = IsNarrowSpace(codes[index]) ? U' ' : codes[index];
    const bool asEmoji = index + 1 < text.Length() && codes[index + 1] == kAsEmoji;
    Font* plain = nullptr;
    for (const std::string& name : *style.fonts) {
      Font* const font = Font::Named(name);
      if (!font || !(font->Has(code) || LeansOnLetter(code))) continue;
      if (!asEmoji || font->IsColored()) return font;
      if (!plain) plain = font;
    }
    return plain ? plain : Font::Named(style.fonts->front());
  }

  void ShapeRun(const Run& run, int end) {
    if (!run.font) return MeasureBlanks(run, end);
    hb_buffer_clear_contents(buffer.get());
    hb_buffer_add_codepoints(buffer.get(), units.data(), int(units.size()), run.begin, end - run.begin);
    hb_buffer_set_direction(buffer.get(), run.level % 2 ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
    hb_buffer_set_script(buffer.get(), run.script);
    // No Latin ligatures: when a text is typed out, two letters would appear at once, and the caret could not be placed
    // between them.
    const hb_feature_t features[] = {
        {HB_TAG('l', 'i', 'g', 'a'), run.script != HB_SCRIPT_LATIN, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END},
        {HB_TAG('k', 'e', 'r', 'n'), !style.equalDigits, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END}};
    hb_shape(run.font->Shaper(), buffer.get(), features, std::size(features));
    TakeGlyphs(run);
    for (int i = run.begin; i < end; ++i) {
      text.letters[i].joined = text.letters[i].glyphCount == 0;
      if (!text.letters[i].joined) Widen(i, run);
    }
  }

  void MeasureBlanks(const Run& run, int end) {
    for (int i = run.begin; i < end; ++i) {
      if (codes[i] == '\t') text.letters[i].advance = kTabWidth * run.scale;
      if (!text.markup.MarksAt(i).picture.empty()) text.letters[i].advance = ShapedText::kPictureSide * run.scale;
    }
  }

  void TakeGlyphs(const Run& run) {
    unsigned count = 0;
    const hb_glyph_info_t* const infos = hb_buffer_get_glyph_infos(buffer.get(), &count);
    const hb_glyph_position_t* const places = hb_buffer_get_glyph_positions(buffer.get(), &count);
    const float unit = run.font->Unit() * run.scale;
    for (unsigned i = 0; i < count; ++i) {
      Letter& letter = text.letters[infos[i].cluster];
      if (letter.glyphCount++ == 0) letter.firstGlyph = int(text.glyphs.size());
      const Vec2 offset = Vec2(float(places[i].x_offset), float(places[i].y_offset)) * unit;
      text.glyphs.push_back({run.font, infos[i].codepoint, offset + Vec2(letter.advance, 0)});
      letter.advance += float(AdvanceOf(infos[i], places[i], run)) * unit;
      if (infos[i].codepoint == 0) text.missing += codes[infos[i].cluster];
    }
  }

  // Returns the width of a glyph. A space is at least as wide as the font says. Otherwise the Latin font moves a V so
  // far over the space before it that two words look like one.
  hb_position_t AdvanceOf(const hb_glyph_info_t& glyph, const hb_glyph_position_t& place, const Run& run) const {
    if (codes[glyph.cluster] != ' ') return place.x_advance;
    return std::max(place.x_advance, hb_font_get_glyph_h_advance(run.font->Shaper(), glyph.codepoint));
  }

  // Makes a letter wider, for bold text, extra spacing or digits of equal width. The letter stays in the middle of its
  // room. In scripts with connected letters, such as Arabic, this would tear the words apart.
  void Widen(int index, const Run& run) {
    Letter& letter = text.letters[index];
    if (run.script == HB_SCRIPT_ARABIC || run.script == HB_SCRIPT_DEVANAGARI || letter.advance == 0) return;
    float extra = style.spacing * run.scale;
    if (text.markup.MarksAt(index).bold) extra += 2 * ShapedText::kBoldGrowth * run.scale;
    if (style.equalDigits && IsDigit(codes[index])) extra += kDigitCell * run.scale - letter.advance;
    letter.advance += extra;
    for (int i = 0; i < letter.glyphCount; ++i) text.glyphs[letter.firstGlyph + i].offset.x += extra / 2;
  }

  ShapedText& text;
  const std::u32string& codes;
  const TextStyle& style;
  const std::vector<hb_codepoint_t> units{codes.begin(), codes.end()};
  const std::unique_ptr<hb_buffer_t, void (*)(hb_buffer_t*)> buffer{hb_buffer_create(), hb_buffer_destroy};
};

}  // namespace

ShapedText::ShapedText(Markup source, const TextStyle& style)
    : markup(std::move(source)), letters(markup.codes.size()) {
  if (letters.empty()) return;
  FindBreaks(markup.codes, letters);
  for (int begin = 0, end = 1; end <= Length(); ++end) {
    if (end < Length() && letters[end - 1].breakAfter != Break::Forced) continue;
    FindLevels(std::u32string_view(markup.codes).substr(begin, end - begin), std::span(letters).subspan(begin));
    begin = end;
  }
  Shaper(*this, style).Shape();
}

bool ShapedText::IsPunctuation(char32_t code) {
  const hb_unicode_general_category_t category = hb_unicode_general_category(hb_unicode_funcs_get_default(), code);
  return category >= HB_UNICODE_GENERAL_CATEGORY_CONNECT_PUNCTUATION &&
         category <= HB_UNICODE_GENERAL_CATEGORY_OPEN_PUNCTUATION;
}
