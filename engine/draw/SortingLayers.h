#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The sorting layers in content/settings/layers.json, from back to front. "Floor*" in that list stands for Floor1,
// Floor2 and so on, sorted by number. Layer names are not case-sensitive.
namespace SortingLayers {

inline constexpr std::string_view kDefault = "Default";

// Returns a number that is greater the further in front the layer is, and never negative. Returns nothing if the name
// isn't listed.
std::optional<int> Rank(std::string_view name);
int DefaultRank();
const std::vector<std::string>& Names();

}  // namespace SortingLayers
