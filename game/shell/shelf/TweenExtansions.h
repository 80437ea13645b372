#pragma once

#include "engine/motion/Tween.h"

class GameObject;

namespace TweenExtansions {

// Moves `target` to `endValue`. On the way it swings sideways `numJumps` times, by `jumpPower`. If `isRelative` is
// true, the x of `endValue` is counted from the start, but its y and z are not. If `snapping` is true, the swings, y
// and z are rounded to whole units.
Tween DOJumpVertical(GameObject& target, Vec3 endValue, float jumpPower, int numJumps, float duration,
                     bool isRelative = false, bool snapping = false);

}  // namespace TweenExtansions
