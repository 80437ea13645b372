#pragma once

#include <cmath>
#include <functional>

#include "engine/motion/Tween.h"

// Calls `show` with whole numbers on the way from `from` to `to`. The last one is exactly `to`, even if a float
// couldn't hold it.
inline Tween CountTween(TweenTarget owner, int from, int to, float seconds, std::function<void(int)> show) {
  return Tween::Value(owner, 0, 1, seconds, [from, to, show = std::move(show)](float share) {
    show(from + int(std::lround((double(to) - from) * share)));
  });
}
