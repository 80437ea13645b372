#pragma once

#include <span>

#include "engine/motion/Tween.h"

class GameObject;

struct ScaleStep {
  float scale;
  float seconds;
};

// Starts a sequence that scales the object through `steps`, one after the other. You can append more to the sequence.
Tween ScaleSteps(GameObject& object, std::span<const ScaleStep> steps);
// Appends `steps` for the object to an existing sequence.
Tween AppendScaleSteps(const Tween& sequence, GameObject& object, std::span<const ScaleStep> steps,
                       Ease ease = Ease::OutQuad);
