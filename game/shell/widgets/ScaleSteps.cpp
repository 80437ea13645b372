/*
 * ScaleSteps makes a new sequence and fills it through AppendScaleSteps, which adds one eased
 * tween per step and returns the same sequence for chaining.
 */
#include "game/shell/widgets/ScaleSteps.h"

#include "engine/objects/GameObject.h"

Tween ScaleSteps(GameObject& object, std::span<const ScaleStep> steps) {
  return AppendScaleSteps(Tween::Sequence(object), object, steps);
}

Tween AppendScaleSteps(const Tween& sequence, GameObject& object, std::span<const ScaleStep> steps, Ease ease) {
  for (const ScaleStep& step : steps) sequence.Append(Tween::Scale(object, step.scale, step.seconds).SetEase(ease));
  return sequence;
}
