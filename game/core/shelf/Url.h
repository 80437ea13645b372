#pragma once

#include <string>
#include <string_view>

#include "game/core/helpers/StringStringDictionary.h"

// Adds query parameters to an address. Nothing is escaped: keys and values must be fit for an address already.
namespace Url {

std::string getFullUrl(std::string path, const StringStringDictionary& parameters);
std::string addQueryString(std::string_view path, std::string_view key, std::string_view value);

}  // namespace Url
