#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The list of content/settings/layers.json, from back to front. "Floor*" stands for Floor1, Floor2 and so on, in the
// order of their numbers. Names are found whatever their letter case.
namespace SortingLayers {

inline constexpr std::string_view kDefault = "Default";

// A number that grows from back to front and is never negative; none for a name that is not listed.
std::optional<int> Rank(std::string_view name);
int DefaultRank();
const std::vector<std::string>& Names();

}  // namespace SortingLayers
