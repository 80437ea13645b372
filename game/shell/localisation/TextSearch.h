#pragma once

#include <string_view>

// Whether the part stands in the text, as somebody who reads the player's language would look for it: capitals and
// accents make no difference, so that "irem" finds "İrem"; nor do blanks around it, which keyboards add.
bool IsFoundIn(std::string_view text, std::string_view part);
