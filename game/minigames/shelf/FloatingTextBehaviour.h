/*
 * Declares the common floating text and the two steps that subclasses can replace: the easing of
 * the growth, and what happens once the move is complete.
 */
#pragma once

#include <string_view>

#include "engine/draw/Curve.h"
#include "engine/math/Vec.h"
#include "game/minigames/kit/effects/FloatingTextBaseBehaviour.h"
#include "game/minigames/kit/tween/Ease.h"
#include "game/minigames/kit/tween/TweenCase.h"

class Text;

namespace tilematch {

// A text that grows, moves by `offset`, and then returns to its pool.
class FloatingTextBehaviour : public FloatingTextBaseBehaviour {
 public:
  static void Describe(Description<FloatingTextBehaviour>& type);

  void Activate(std::string_view text, float scale) override;
  void OnCreated() override;

 protected:
  // Activate calls this on the scale tween it has just created.
  virtual void ShapeGrowth(TweenCase& growth) const { growth.SetCurveEasing(scaleAnimationCurve); }
  virtual void OnArrived();

  Ref<Text> floatingText;
  float time = 1;
  float delay = 0;
  float startScale = 0;

 private:
  Vec3 offset{0, 1};
  Ease::Type easing = Ease::Type::Linear;
  float scaleTime = 0.3f;
  Curve scaleAnimationCurve{::Ease::OutBack};
  // Set by OnCreated, which must therefore run before Activate.
  Vec3 defaultScale;
};

}  // namespace tilematch
