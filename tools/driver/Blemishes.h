#pragma once

#include <string>
#include <vector>

// What is wrong with the screen as it stands, a line each: cut texts, labels that overlap or that a control covers,
// widgets outside the safe area, missing pictures and glyphs, and controls too small to hit. Only what lies in front
// of the last cover that takes all touches counts.
std::vector<std::string> FindBlemishes();

// The visible labels that are still English, but for those that hold a player's own words. In a language with a script
// of its own Latin letters betray them.
std::vector<std::string> FindUntranslated();
// Amounts whose thousands are not set apart, and hours that are told in minutes: "2000", "345m".
std::vector<std::string> FindUnstyledNumbers();
