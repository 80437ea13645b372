#pragma once

#include <string_view>

// Whether `text` contains `part`. Capitals and accents make no difference, as far as the player's language allows:
// "irem" finds "İrem". Blanks around `part` are ignored, because keyboards add them.
bool IsFoundIn(std::string_view text, std::string_view part);
