#pragma once

#include <string>

#include "engine/objects/Ordered.h"

// Content writes it as names with texts in braces; it keeps their order.
using StringStringDictionary = OrderedMap<std::string, std::string>;
