#pragma once

#include <string>
#include <utility>
#include <vector>

// Of an analytics event, in the order in which they are sent.
using EventParameters = std::vector<std::pair<std::string, std::string>>;
