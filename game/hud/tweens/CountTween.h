#pragma once

#include <cmath>
#include <functional>

#include "engine/motion/Tween.h"

// Runs through whole numbers, and ends exactly at `to` however large it is.
inline Tween CountTween(TweenTarget owner, int from, int to, float seconds, std::function<void(int)> show) {
  return Tween::Value(owner, 0, 1, seconds, [from, to, show = std::move(show)](float share) {
    show(from + int(std::lround((double(to) - from) * share)));
  });
}
