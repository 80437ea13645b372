#pragma once

#include <algorithm>
#include <string>
#include <string_view>

#include "engine/objects/Enum.h"

// What may be typed. Name takes letters, spaces, hyphens and apostrophes; Password and Pin show dots.
NAMED_ENUM(InputContent, Any, Integer, Decimal, Alphanumeric, Name, Email, Password, Pin);

// A text that is being edited, with its caret and selection. Places count characters.
class TextEdit {
 public:
  struct Rules {
    InputContent content = InputContent::Any;
    // In UTF-16 units; 0 is none.
    int limit = 0;
    bool multiline = false;
  };

  std::string GetText() const;
  int Length() const { return int(codes.size()); }
  int Caret() const { return caret; }
  int SelectionBegin() const { return std::min(caret, anchor); }
  int SelectionEnd() const { return std::max(caret, anchor); }
  bool HasSelection() const { return caret != anchor; }
  std::string Selection() const;

  // With `select` the other end of the selection stays where it is.
  void MoveTo(int place, bool select);
  void SelectAll();
  // The nearest beginning of a word to the left (-1), or end of one to the right (1), of the caret.
  int WordEdge(int direction) const;

  // The place one letter to the left (-1) or right (1) of the caret. An emoji counts as one, however long it is.
  int LetterEdge(int direction) const;

  // Replaces the selection by as much of the text as the rules allow. When they refuse all of it, nothing changes.
  void Insert(std::string_view text, const Rules& rules);
  // Erases the selection, or else from the caret to that place.
  void EraseTo(int place);

 private:
  bool Accepts(char32_t code, const Rules& rules) const;

  std::u32string codes;
  int caret = 0;
  int anchor = 0;
};
