#pragma once

#include <string>
#include <string_view>

#include "game/core/helpers/StringStringDictionary.h"

// Adds parameters to a web address. It doesn't escape keys and values, so pass them escaped.
namespace Url {

std::string getFullUrl(std::string path, const StringStringDictionary& parameters);
std::string addQueryString(std::string_view path, std::string_view key, std::string_view value);

}  // namespace Url
