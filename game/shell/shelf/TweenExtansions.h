#pragma once

#include "engine/motion/Tween.h"

class GameObject;

namespace TweenExtansions {

// Goes straight to the end's y and z while it swings sideways by `jumpPower`, `numJumps` times, and drifts to the end's
// x; with `isRelative` that is counted from the start. `snapping` rounds all but the drift to whole units.
Tween DOJumpVertical(GameObject& target, Vec3 endValue, float jumpPower, int numJumps, float duration,
                     bool isRelative = false, bool snapping = false);

}  // namespace TweenExtansions
