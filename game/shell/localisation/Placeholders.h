#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

// Name, value, name, value ...
using ReplacementList = std::vector<std::string>;

namespace Placeholders {

// Puts the value of the first pair of that name, through `translate` if there is one, in the place of each [[name]].
// One without a pair vanishes; without any pairs the text stays as it is.
std::string Fill(std::string_view text, const ReplacementList& pairs,
                 const std::function<std::string(const std::string&)>& translate = {});

// With its entities decoded and without line breaks at its end.
std::string Displayable(std::string_view text);

}  // namespace Placeholders
