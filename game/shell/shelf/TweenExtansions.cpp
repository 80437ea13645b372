/*
 * Builds a single tween whose share runs from 0 to 1, and computes the whole position from that
 * share at each step.
 */
#include "game/shell/shelf/TweenExtansions.h"

#include <cmath>
#include <optional>

#include "engine/objects/GameObject.h"

Tween TweenExtansions::DOJumpVertical(GameObject& target, Vec3 endValue, float jumpPower, int numJumps, float duration,
                                      bool isRelative, bool snapping) {
  const float drift = isRelative ? endValue.x : endValue.x - target.Position().x;
  const float jumps = float(std::max(numJumps, 1));
  const auto snapped = [snapping](float value) { return snapping ? std::round(value) : value; };
  // The start is taken at the first step, not when the tween is made.
  const auto place = [=, &target, start = std::optional<Vec3>()](float share) mutable {
    if (!start) start = target.Position();
    // With 2 jumps, a share of 0.125 gives 0.25 within the first jump, so the swing is OutQuad of
    // 0.5, which is 0.75 of `jumpPower`. At a share of 0.25 it peaks, and at 0.5 and 1 it is back
    // to 0.
    const float inJump = share * jumps - std::floor(share * jumps);
    const float swing = jumpPower * Eased(Ease::OutQuad, 1 - std::abs(2 * inJump - 1));
    target.SetPosition({snapped(start->x + swing) + drift * Eased(Ease::OutQuad, share),
                        snapped(Lerp(start->y, endValue.y, share)), snapped(Lerp(start->z, endValue.z, share))});
  };
  // Linear, because `place` does its own easing.
  return Tween::Value(target, 0.f, 1.f, duration, place).SetEase(Ease::Linear);
}
