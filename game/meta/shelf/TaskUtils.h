#pragma once

#include <functional>

#include "engine/time/Promise.h"

namespace TaskUtils {

// Returns a promise that is resolved when `predicate` returns true. Asks it at once, and then every `sleep`
// milliseconds. If `predicate` throws, the promise is rejected.
Promise<> WaitUntil(std::function<bool()> predicate, int sleep);

}  // namespace TaskUtils
