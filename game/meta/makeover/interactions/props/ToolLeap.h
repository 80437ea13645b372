#pragma once

#include "engine/motion/Tween.h"

// Lets a tool jump to `goal`, where a finger has touched the screen. The tool grows a little on its way. `scale` is its
// normal scale.
Tween LeapToFinger(GameObject& tool, Vec3 scale, Vec3 goal);
