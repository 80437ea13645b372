#pragma once

#include <string_view>
#include <vector>

// Finds where lines of Japanese may end. There are no spaces, but a line reads badly if it ends inside a phrase.
namespace JapanesePhrases {

// Returns for each character whether a phrase ends after it.
std::vector<bool> Ends(std::u32string_view text);

}  // namespace JapanesePhrases
