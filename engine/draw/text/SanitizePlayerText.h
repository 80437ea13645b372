#pragma once

#include <string>
#include <string_view>

// Returns a text by a player in a form that is safe to show to others. Control characters, and signs that change the
// writing direction, are replaced by spaces. If a letter has so many accents that they cover other lines, some are
// removed. Returns an empty text if nothing of it is visible.
std::string SanitizePlayerText(std::string_view text, bool keepsLineBreaks = false);

// Returns a name in a form that can be put into a sentence. If the name has letters that are read from right to left,
// as in Arabic, it gets an invisible mark on each side. Otherwise it would change the order of the words around it.
std::string IsolateName(std::string name);

// True if others can see a name in this text. "null" doesn't count as one, because programs write it where there is no
// name.
bool ServesAsName(std::string_view text);
