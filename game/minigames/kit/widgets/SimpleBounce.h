/*
 * Plays a scale animation on one object: each bounce replaces the tween still running with a new
 * one, whose steps read three curves at the same time value and write the result as the object's
 * local scale.
 */
#pragma once

#include "engine/draw/Curve.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Ref.h"
#include "game/minigames/kit/tween/Tween.h"
#include "game/minigames/kit/tween/TweenCase.h"

namespace tilematch {

// Makes a button or an icon hop. The curves hold its scale while the time goes from 0 to 1.
struct SimpleBounce {
  static void Describe(Description<SimpleBounce>& type) {
    type.Field("bounceDuration", &SimpleBounce::bounceDuration)
        .Field("bounceScaleX", &SimpleBounce::bounceScaleX)
        .Field("bounceScaleY", &SimpleBounce::bounceScaleY)
        .Field("bounceScaleZ", &SimpleBounce::bounceScaleZ)
        .Field("transform", &SimpleBounce::transform);
  }

  void Bounce() {
    // Two tweens at once would both write the scale, so the earlier one has to stop first.
    KillActive(bounceCase);
    const auto show = [this](float t) {
      transform->SetLocalScale({bounceScaleX.At(t), bounceScaleY.At(t), bounceScaleZ.At(t)});
    };
    bounceCase = Tween::DoFloat(0, 1, bounceDuration, {transform, show});
  }

  float bounceDuration = 0.3f;
  // With these defaults the scale is 1 at every time, so no hop is seen until other curves are
  // set.
  Curve bounceScaleX = Curve::Constant(1);
  Curve bounceScaleY = Curve::Constant(1);
  Curve bounceScaleZ = Curve::Constant(1);
  Ref<GameObject> transform;
  TweenPtr bounceCase;
};

}  // namespace tilematch
