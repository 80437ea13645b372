/*
 * Plays a scale factor between 1 and `scale`. The touch handlers only set flags and start the
 * shrinking, while OnLateUpdate moves the factor each frame, starts the way back and hands the
 * factor to Apply. A press during the way back shrinks from the present factor, so the object
 * doesn't jump.
 */
#include "engine/ui/PressEffect.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/time/Ease.h"

REGISTER(PressEffect);

namespace {

constexpr float kPressSeconds = 0.06f;
constexpr float kReleaseSeconds = 0.18f;

}  // namespace

void PressEffect::Describe(Description<PressEffect>& type) {
  type.Field("target", &PressEffect::target).Field("scale", &PressEffect::scale);
}

void PressEffect::OnPressed(const Touch&) {
  held = true;
  SetDown(true);
}

void PressEffect::OnReleased(const Touch&) { held = down = false; }

void PressEffect::OnEntered(const Touch&) { SetDown(held); }

void PressEffect::OnLeft(const Touch&) { down = false; }

void PressEffect::OnLateUpdate() {
  if (!moving) return;
  // A finger that lifts or leaves only clears `down`. The way back starts here.
  if (shrinking && !down && elapsed >= kPressSeconds) Begin(false);
  elapsed += Clock::UnscaledDelta();
  // Stays true while the object is held small, so that Apply still picks up scales that a tween
  // writes.
  moving = shrinking || elapsed < kReleaseSeconds;
  const float done =
      shrinking ? Eased(Ease::OutQuad, elapsed / kPressSeconds) : Eased(Ease::OutBack, elapsed / kReleaseSeconds);
  Apply(moving ? Lerp(from, shrinking ? scale : 1, done) : 1);
}

void PressEffect::OnDisabled() {
  held = down = shrinking = false;
  if (std::exchange(moving, false)) Apply(1);
}

void PressEffect::SetDown(bool on) {
  down = on;
  if (down && !shrinking) Begin(true);
}

void PressEffect::Begin(bool toShrink) {
  moving = true;
  shrinking = toShrink;
  from = factor;
  elapsed = 0;
}

void PressEffect::Apply(float newFactor) {
  GameObject& object = target ? *target : Object();
  // A scale other than the last one written comes from elsewhere and becomes the object's own: at
  // factor 0.94, a tween's 2 is then written as 1.88.
  if (factor == 1 || object.LocalScale() != written) ownScale = object.LocalScale();
  factor = newFactor;
  written = ownScale * Vec3(factor, factor, 1);
  object.SetLocalScale(written);
}
