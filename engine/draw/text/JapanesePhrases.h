#pragma once

#include <string_view>
#include <vector>

// Japanese has no spaces, but its lines read badly when they end inside a phrase.
namespace JapanesePhrases {

// For each character, whether a phrase ends behind it.
std::vector<bool> Ends(std::u32string_view text);

}  // namespace JapanesePhrases
