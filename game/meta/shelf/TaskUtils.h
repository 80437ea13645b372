#pragma once

#include <functional>

#include "engine/time/Promise.h"

namespace TaskUtils {

// Asks at once, and then after every pause of `sleep` milliseconds. An exception of the predicate rejects the promise.
Promise<> WaitUntil(std::function<bool()> predicate, int sleep);

}  // namespace TaskUtils
