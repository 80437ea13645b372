#pragma once

#include "engine/json/Node.h"

namespace Json {

// The limits for one JSON text: how many values it may have, and how deeply they may be nested.
struct Bounds {
  size_t mostValues;
  size_t deepest;
};

// Like Parse, but for texts from strangers, such as requests to the server. Stops as soon as a limit is exceeded.
// Comments are not allowed.
Node ParseWithin(const Bounds& bounds, std::string_view text);

}  // namespace Json
