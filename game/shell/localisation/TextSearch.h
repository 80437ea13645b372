#pragma once

#include <string_view>

// Whether the part stands in the text, as somebody who reads the player's language would look for it: capitals and
// accents make no difference, so that "irem" finds "İrem".
bool IsFoundIn(std::string_view text, std::string_view part);
