#pragma once

#include <string>
#include <vector>

class Text;

// What is wrong with the screen as it stands, a line each: cut texts, labels that overlap or that a control covers,
// widgets outside the safe area, missing pictures and glyphs, and controls too small to hit. Only what lies in front
// of the last cover that takes all touches counts.
std::vector<std::string> FindBlemishes();
// Of one text: that it is cut, or which line ends badly. Nothing if it reads well.
std::string FlawOf(const Text& text);

// The visible labels that are still English, but for those that hold a player's own words. In a language with a script
// of its own Latin letters betray them.
std::vector<std::string> FindUntranslated();
// Amounts whose thousands are not set apart, such as "2000".
std::vector<std::string> FindUnstyledNumbers();
