/*
 * Starts a scale pulse, a sound and a jump together, all timed to one short leap.
 */
#include "game/meta/makeover/interactions/props/ToolLeap.h"

#include "engine/audio/Audio.h"
#include "engine/objects/GameObject.h"

namespace {

constexpr float kLeapSeconds = 0.15f;
constexpr float kLeapHeight = 0.8f;
constexpr float kLeapScale = 1.12f;

}  // namespace

Tween LeapToFinger(GameObject& tool, Vec3 scale, Vec3 goal) {
  Tween::Sequence(tool)
      .Append(Tween::Scale(tool, scale * kLeapScale, kLeapSeconds / 2))
      .Append(Tween::Scale(tool, scale, kLeapSeconds / 2));
  Audio::Play("reward/booster-land", {.volume = 0.5f});
  // The caller gets only the jump. Killing it leaves the scale sequence to finish at `scale`.
  return Tween::Jump(tool, goal, kLeapHeight, 1, kLeapSeconds);
}
