/*
 * Moves an object or fades a sprite along a curve over the game's time. Each animator fills in a
 * default pulse when it is created, if its curve is empty, then reads the curve on each update.
 * Both go by the same clock, so animators with equal curves stay in step, whenever they were
 * created.
 */
#include "game/core/helpers/CurveAnimators.h"

#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"

REGISTER(PositionAnimator);
REGISTER(SpriteAlphaAnimator);

namespace {

constexpr float kLowestBob = 0.5f;
constexpr float kLowestAlpha = 0.4f;

// Rises from `lowest` to 1 in half a second and falls back in the next. Past the ends the curve is
// mirrored: 1.25 seconds reads as 0.75. As both halves match, the pulse repeats each second
// without a jump.
Curve Pulse(float lowest) {
  constexpr Curve::Tangents kFlat;
  Curve curve{{0, lowest, Ease::Linear, kFlat}, {0.5f, 1, Ease::Linear, kFlat}, {1, lowest, Ease::Linear, kFlat}};
  curve.SetEnds(Curve::End::Mirror, Curve::End::Mirror);
  return curve;
}

// The clamp keeps a custom curve that overshoots from moving or fading too far.
float ShareNow(const Curve& curve) { return Clamp01(curve.At(float(Clock::Now()))); }

}  // namespace

void PositionAnimator::Describe(Description<PositionAnimator>& type) {
  type.Field("AnimationCurve", &PositionAnimator::AnimationCurve)
      .Field("Amount", &PositionAnimator::Amount)
      .Field("AnimateX", &PositionAnimator::AnimateX)
      .Field("AnimateY", &PositionAnimator::AnimateY)
      .Field("AnimateZ", &PositionAnimator::AnimateZ);
}

void PositionAnimator::OnCreated() {
  if (AnimationCurve.IsEmpty()) AnimationCurve = Pulse(kLowestBob);
  // Each update adds its offset to this stored place, not to the current one, so the object can't
  // drift. Changes that other code makes to the local position are overwritten.
  originalLocalPosition = Object().LocalPosition();
}

void PositionAnimator::OnUpdate() {
  // The switches become 0 or 1, so an axis that is off adds nothing. With a share of 0.5 and an
  // amount of 10, Y rises by 5.
  const Vec3 axes(AnimateX, AnimateY, AnimateZ);
  Object().SetLocalPosition(originalLocalPosition + axes * (Amount * ShareNow(AnimationCurve)));
}

void SpriteAlphaAnimator::Describe(Description<SpriteAlphaAnimator>& type) {
  type.Field("AnimationCurve", &SpriteAlphaAnimator::AnimationCurve).Call("Reset", &SpriteAlphaAnimator::Reset);
}

void SpriteAlphaAnimator::OnCreated() {
  if (AnimationCurve.IsEmpty()) AnimationCurve = Pulse(kLowestAlpha);
}

void SpriteAlphaAnimator::OnUpdate() { Show(ShareNow(AnimationCurve)); }

// Lasts only until the next OnUpdate, which sets the alpha from the curve again.
void SpriteAlphaAnimator::Reset() { Show(1); }

// Replaces the whole colour, so any tint on the sprite is lost. Without a sprite, nothing happens.
void SpriteAlphaAnimator::Show(float alpha) {
  if (SpriteView* const view = Object().Get<SpriteView>()) view->SetColor(Color::White().WithAlpha(alpha));
}
