#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

// Names, each followed by its value: {"count", "5", "item", "Coins"}.
using ReplacementList = std::vector<std::string>;

namespace Placeholders {

// Replaces each [[name]] in the text by the value that `pairs` has for it. If there is a `translate`, it translates the
// values first. A name without a value is removed. If `pairs` is empty, returns the text unchanged.
std::string Fill(std::string_view text, const ReplacementList& pairs,
                 const std::function<std::string(const std::string&)>& translate = {});

// Decodes XML entities such as "&amp;", and removes line breaks at the end of the text.
std::string Displayable(std::string_view text);

}  // namespace Placeholders
