#pragma once

#include "engine/motion/Tween.h"

// A tool's way to the finger that has called it: an arc, a little nearer to the eye. `scale` is its own.
Tween LeapToFinger(GameObject& tool, Vec3 scale, Vec3 goal);
