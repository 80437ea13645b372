#pragma once

#include <string>
#include <utility>
#include <vector>

// The names and values that are sent with an analytics event, in this order.
using EventParameters = std::vector<std::pair<std::string, std::string>>;
