/*
 * Offers two ways to bring itemToMove to tweenTarget. StartTween leaves a straight move to the
 * tween engine, while StartMovementAnimation fixes three points and has FollowCurve place the
 * picture frame by frame. Both hide the picture before they call onComplete.
 */
#include "game/hud/shelf/MovementAnimation.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "game/core/services/DebugClass.h"

REGISTER(MovementAnimation);

void MovementAnimation::Describe(Description<MovementAnimation>& type) {
  using Self = MovementAnimation;
  type.Field("tweenTarget", &Self::tweenTarget)
      .Field("itemToMove", &Self::itemToMove)
      .Field("duration", &Self::duration)
      .Field("easeType", &Self::easeType)
      .Field("m_targetSize", &Self::m_targetSize)
      .Field("particaleSystem", &Self::particaleSystem)
      .Field("m_controlTransform", &Self::m_controlTransform)
      .Field("m_offsetMovement", &Self::m_offsetMovement);
}

void MovementAnimation::StartTween(Callback<> onComplete) {
  DebugClass::DebugNormalMessage("Minigame Start Tween ");
  Tween::Move(itemToMove, tweenTarget->Position(), duration).SetEase(easeType).OnComplete(this, [this, onComplete] {
    itemToMove->SetActive(false);
    onComplete();
  });
}

void MovementAnimation::StartTween_Extra() { Tween::Scale(itemToMove, m_targetSize, duration).SetEase(easeType); }

void MovementAnimation::StartMovementAnimation(Callback<> onComplete) {
  Object().SetActive(true);
  m_originPoint = Object().Position();
  m_targetPoint = tweenTarget->Position();
  // From (0, 0) to (4, 0) with an offset of (0, 2), the control point is (2, 2). Halfway through,
  // Bezier gives (2, 1), so the curve bends towards that point without reaching it.
  m_controlPoint =
      m_controlTransform ? m_controlTransform->Position() : Lerp(m_originPoint, m_targetPoint, 0.5f) + m_offsetMovement;
  Run(FollowCurve(std::move(onComplete)));
}

Vec3 MovementAnimation::Bezier(float t) const {
  return Lerp(Lerp(m_originPoint, m_controlPoint, t), Lerp(m_controlPoint, m_targetPoint, t), t);
}

Routine MovementAnimation::FollowCurve(Callback<> onComplete) {
  // A duration of 0 skips the loop, and with it the division. easeType has no influence here.
  for (float elapsed = 0; elapsed < duration;) {
    itemToMove->SetPosition(Bezier(Clamp01(elapsed / duration)));
    elapsed += Clock::Delta();
    co_await NextFrame();
  }
  // The last frame in the loop usually falls short of the end, so the picture is put exactly on
  // the target.
  itemToMove->SetPosition(m_targetPoint);
  if (particaleSystem) particaleSystem->SetActive(false);
  itemToMove->SetActive(false);
  onComplete();
}
