#pragma once

#include <string_view>
#include <vector>

// Finds the words in scripts that have no spaces between them: Thai, Lao, Khmer and Burmese. Uses ICU's dictionaries.
namespace UnspacedWords {

bool HasLetter(char32_t code);
// Returns for each character whether a word ends after it. Only meaningful between two letters of these scripts.
std::vector<bool> Ends(std::u32string_view text);

}  // namespace UnspacedWords
