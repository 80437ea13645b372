/*
 * Edits a text held as UTF-32 characters, in which the caret and the other end of the selection
 * are places. Erasing turns its range into a selection first, so MoveTo clamps the place in one
 * spot. Insert works on a copy and asks Accepts about one character at a time, so each is judged
 * against the text as it stands by then.
 */
#include "engine/ui/TextEdit.h"

#include <hb.h>

#include "engine/draw/text/Utf8.h"

namespace {

constexpr std::u32string_view kEmailSigns = U"@.!#$%&'*+-/=?^_`{|}~";
constexpr std::u32string_view kNameSigns = U" -'\u2019";
constexpr char32_t kBroken = 0xFFFD;

bool IsDigit(char32_t code) { return code >= '0' && code <= '9'; }
bool IsBlank(char32_t code) { return code == ' ' || code == '\n'; }
bool Holds(std::u32string_view codes, char32_t code) { return codes.find(code) != codes.npos; }

// True for letters of any script, and for accents.
bool IsLetter(char32_t code) {
  const auto category = hb_unicode_general_category(hb_unicode_funcs_get_default(), code);
  // Relies on the order of HarfBuzz's enum, in which the five kinds of letters are followed
  // directly by the three kinds of marks.
  return category >= HB_UNICODE_GENERAL_CATEGORY_LOWERCASE_LETTER &&
         category <= HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK;
}

}  // namespace

std::string TextEdit::GetText() const { return Utf8::Encode(codes); }

std::string TextEdit::Selection() const {
  return Utf8::Encode(codes.substr(SelectionBegin(), SelectionEnd() - SelectionBegin()));
}

void TextEdit::MoveTo(int place, bool select) {
  caret = std::clamp(place, 0, Length());
  if (!select) anchor = caret;
}

void TextEdit::SelectAll() {
  anchor = 0;
  caret = Length();
}

int TextEdit::WordEdge(int direction) const {
  int place = caret;
  const auto passWhile = [&](bool blank) {
    const int end = direction < 0 ? 0 : Length();
    while (place != end && IsBlank(codes[direction < 0 ? place - 1 : place]) == blank) place += direction;
  };
  // Blanks next to the caret go first, then the word behind them. In "ab  cd" with the caret at 4,
  // going left passes the blanks to 2 and then the letters to 0.
  passWhile(true);
  passWhile(false);
  return place;
}

int TextEdit::LetterEdge(int direction) const {
  // Going left from the start gives -1, which MoveTo clamps.
  int place = caret + direction;
  while (place > 0 && Utf8::ContinuesEmoji(codes, size_t(place))) place += direction;
  return place;
}

void TextEdit::Insert(std::string_view text, const Rules& rules) {
  TextEdit edited = *this;
  // Without a selection this erases nothing, because the range from the caret to itself is empty.
  edited.EraseTo(caret);
  const int lengthBefore = edited.Length();
  int units = Utf16Length(edited.GetText());
  const std::u32string typed = Utf8::Decode(text);
  int emojiBegin = edited.caret;
  for (size_t i = 0; i < typed.size(); ++i) {
    // Remembers where the current emoji began, so that the limit removes a begun emoji whole
    // instead of leaving a part of it.
    if (!Utf8::ContinuesEmoji(typed, i)) emojiBegin = edited.caret;
    char32_t code = typed[i];
    if (code == '\t' || (code == '\n' && !rules.multiline)) code = ' ';
    if (!edited.Accepts(code, rules)) continue;
    units += Utf16Length(code);
    if (rules.limit > 0 && units > rules.limit) {
      edited.EraseTo(emojiBegin);
      break;
    }
    edited.codes.insert(edited.caret, 1, code);
    edited.anchor = ++edited.caret;
  }
  // The length is compared with that after erasing the selection. If no character got in, the copy
  // is dropped and the selected text survives.
  if (edited.Length() > lengthBefore) *this = std::move(edited);
}

void TextEdit::EraseTo(int place) {
  if (!HasSelection()) MoveTo(place, true);
  codes.erase(SelectionBegin(), SelectionEnd() - SelectionBegin());
  MoveTo(SelectionBegin(), false);
}

bool TextEdit::Accepts(char32_t code, const Rules& rules) const {
  if ((code < ' ' && code != '\n') || code == 0x7F || code == kBroken) return false;
  // Nothing may come before a leading minus: a digit typed there would turn "-3" into "5-3". This
  // also keeps out a second minus.
  const bool beforeSign = caret == 0 && codes.starts_with('-');
  const bool ofInteger = !beforeSign && (IsDigit(code) || (code == '-' && caret == 0));
  switch (rules.content) {
    case InputContent::Integer: return ofInteger;
    case InputContent::Decimal: return ofInteger || (code == '.' && !beforeSign && !Holds(codes, '.'));
    case InputContent::Alphanumeric: return IsLetter(code) || IsDigit(code);
    case InputContent::Name: return IsLetter(code) || Holds(kNameSigns, code);
    case InputContent::Email:
      return IsLetter(code) || IsDigit(code) || (Holds(kEmailSigns, code) && !(code == '@' && Holds(codes, '@')));
    case InputContent::Pin: return IsDigit(code);
    case InputContent::Any:
    case InputContent::Password: break;
  }
  return true;
}
