#pragma once

#include <string>
#include <utility>
#include <vector>

// The bytes of a zip archive with these files, by name and content; nothing is compressed and no name is checked.
std::string Zip(const std::vector<std::pair<std::string, std::string>>& files);
