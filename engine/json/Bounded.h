#pragma once

#include "engine/json/Node.h"

namespace Json {

// How much a text may hold.
struct Bounds {
  size_t mostValues;
  size_t deepest;
};

// For texts of strangers, who may want to keep others waiting: reading ends at the first value too many, and there are
// no comments. Else as Parse.
Node ParseWithin(const Bounds& bounds, std::string_view text);

}  // namespace Json
