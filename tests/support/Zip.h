#pragma once

#include <string>
#include <utility>
#include <vector>

// Returns the bytes of a zip archive with these files, given as pairs of name and content. The files aren't compressed,
// and their names aren't checked.
std::string Zip(const std::vector<std::pair<std::string, std::string>>& files);
