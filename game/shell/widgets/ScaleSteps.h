#pragma once

#include <span>

#include "engine/motion/Tween.h"

class GameObject;

struct ScaleStep {
  float scale;
  float seconds;
};

// A sequence of the object's that takes it through these scales; more may be appended.
Tween ScaleSteps(GameObject& object, std::span<const ScaleStep> steps);
// Appends them to a sequence.
Tween AppendScaleSteps(const Tween& sequence, GameObject& object, std::span<const ScaleStep> steps,
                       Ease ease = Ease::OutQuad);
