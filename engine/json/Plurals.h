#pragma once

#include <span>
#include <string>
#include <string_view>

#include "engine/objects/Enum.h"

struct FormatValue;

// Which form of a word a language uses for which number:
//   One: the first form for 1, the second for all others.
//   ZeroOrOne: the first form for all numbers below 2, the second for all others.
//   Slavic: the first for 1, 21, 31 .., the second for 2 to 4, 22 to 24 .. and fractions, the third for all others.
//   None: always the first form.
NAMED_ENUM(PluralRule, One, ZeroOrOne, Slavic, None);

namespace Plurals {

// Replaces each choice such as "{0|move|moves}" by the form that fits the value with that index, here the first value.
// A value can also be a text with a number, such as "1,200" or "<b>5</b>". Any other text gets the last form. If there
// is no value with that index, the choice stays in the text.
std::string Choose(std::string_view text, std::span<const FormatValue> values, PluralRule rule);

}  // namespace Plurals
