#pragma once

#include <span>
#include <string>
#include <string_view>

#include "engine/objects/Enum.h"

struct FormatValue;

// By which numbers a language tells the forms of a word apart: 1 and all others; 0 or 1 and all others; 1, 21, 31 ..,
// 2 to 4, 22 to 24 .. and all others; not at all.
NAMED_ENUM(PluralRule, One, ZeroOrOne, Slavic, None);

namespace Plurals {

// Puts the form that fits value 0 in the place of each "{0|move|moves}". The value may be a number that is written out,
// "1,200" or "<b>5</b>"; any other text takes the last form. What has no value stays as it is.
std::string Choose(std::string_view text, std::span<const FormatValue> values, PluralRule rule);

}  // namespace Plurals
