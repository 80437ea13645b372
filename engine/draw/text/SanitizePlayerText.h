#pragma once

#include <string>
#include <string_view>

// What a player has written for others to read: without control characters, and without signs that turn the direction
// of what follows, whose place a space takes; nor with accents that cover the lines around it. Empty when nobody would
// see anything.
std::string SanitizePlayerText(std::string_view text, bool keepsLineBreaks = false);

// Whether others would see it as a player's or a team's. "null" is what programs write where there is none.
bool ServesAsName(std::string_view text);
