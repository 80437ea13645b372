#pragma once

#include <algorithm>
#include <string>
#include <string_view>

#include "engine/objects/Enum.h"

// What the player may type. Name allows letters, spaces, hyphens and apostrophes. Password and Pin are shown as dots.
NAMED_ENUM(InputContent, Any, Integer, Decimal, Alphanumeric, Name, Email, Password, Pin);

// A text that is being edited, with its caret and selection. A "place" is the number of characters before the caret.
class TextEdit {
 public:
  struct Rules {
    InputContent content = InputContent::Any;
    // The maximum length in UTF-16 units. 0 means no limit.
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

  // Moves the caret. With `select`, the other end of the selection stays, so the text between the two is selected.
  void MoveTo(int place, bool select);
  void SelectAll();
  // Returns the start of the nearest word to the left of the caret (-1), or the end of the nearest word to the right
  // (1).
  int WordEdge(int direction) const;

  // Returns the place one letter to the left (-1) or right (1) of the caret. An emoji counts as one letter, even if it
  // has several characters.
  int LetterEdge(int direction) const;

  // Replaces the selection with as much of the text as the rules allow. If they allow nothing, nothing changes.
  void Insert(std::string_view text, const Rules& rules);
  // Erases the selection. If there is none, erases the text between the caret and `place`.
  void EraseTo(int place);

 private:
  bool Accepts(char32_t code, const Rules& rules) const;

  std::u32string codes;
  int caret = 0;
  int anchor = 0;
};
