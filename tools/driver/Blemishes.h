#pragma once

#include <string>
#include <vector>

class Text;

// Returns what is wrong with the present screen, one line for each problem. Finds cut texts, labels that overlap or are
// partly covered, widgets outside the safe area, missing pictures and glyphs, and controls that are too small to hit.
// Ignores everything behind an object that fills the screen and takes touches, such as the background of a window.
std::vector<std::string> FindBlemishes();
// Returns what is wrong with one text: that it is cut, or that a line ends badly, for example inside a word. Returns an
// empty text if it reads well.
std::string FlawOf(const Text& text);

// Returns the visible labels that are still in English. Leaves out what players have written themselves. If the
// language has its own script, such as Japanese, every label with Latin letters is suspected.
std::vector<std::string> FindUntranslated();
// Returns the visible amounts without a thousands separator, such as "2000".
std::vector<std::string> FindUnstyledNumbers();
