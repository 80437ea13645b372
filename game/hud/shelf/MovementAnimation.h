#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Ease.h"

// Moves a picture to a target, straight or along a curve, and hides it there.
class MovementAnimation final : public Component {
 public:
  static void Describe(Description<MovementAnimation>& type);

  void StartTween(Callback<> onComplete);
  // Scales the picture to m_targetSize. This takes as long as StartTween.
  void StartTween_Extra();
  // Moves the picture from this object to the target, along a curve that bends towards the control point.
  void StartMovementAnimation(Callback<> onComplete);
  Vec3 Bezier(float t) const;

 private:
  Routine FollowCurve(Callback<> onComplete);

  Ref<GameObject> tweenTarget;
  Ref<GameObject> itemToMove;
  float duration = 1.25f;
  Ease easeType = Ease::Linear;
  Vec3 m_targetSize{0.5f, 0.5f, 1};
  Ref<GameObject> particaleSystem;
  // The control point of the curve. If this isn't set, the point halfway to the target is used, moved by
  // m_offsetMovement.
  Ref<GameObject> m_controlTransform;
  Vec3 m_offsetMovement;
  Vec3 m_originPoint;
  Vec3 m_targetPoint;
  Vec3 m_controlPoint;
};
