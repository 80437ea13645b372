#pragma once

#include <string>

#include "engine/objects/Ordered.h"

// Texts by name, in the order in which they were added. In content files: { "name": "text" }.
using StringStringDictionary = OrderedMap<std::string, std::string>;
