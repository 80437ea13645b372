#pragma once

#include <string>
#include <string_view>

// What a player has written for others to read: without control characters, and without signs that turn the direction
// of what follows. A space takes their place. Empty when nobody would see anything.
std::string PlainText(std::string_view text, bool keepsLineBreaks = false);
