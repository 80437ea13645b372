/*
 * Shows and hides widgets by their scale or their alpha. In both classes Show starts from zero and
 * Hide starts from the current value, and both pass the work to one private function. That
 * function ends the running tween, then either jumps to the end value or starts a new tween.
 * onCompleted runs at once after a jump, and otherwise when the tween completes.
 */
#include "game/minigames/kit/pages/UIAnimations.h"

#include "engine/math/Vec.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"
#include "game/minigames/kit/tween/Ease.h"
#include "game/minigames/kit/tween/TweenShortcuts.h"

namespace tilematch {

namespace {

// A widget that pops in first grows a little too large and then shrinks to its size. These are the two stages, as
// shares of the whole time. Popping out runs them the other way round.
constexpr float kLongStage = 0.64f;
constexpr float kShortStage = 1 - kLongStage;

}  // namespace

void UIScaleAnimation::Describe(Description<UIScaleAnimation>& type) { type.Field("rect", &UIScaleAnimation::rect); }

void UIScaleAnimation::Show(float scaleMultiplier, float duration, float delay, bool immediately,
                            SimpleCallback onCompleted) {
  // The scale is set before the tween exists, so the widget stays hidden while the delay runs.
  rect->SetLocalScale(0);
  // With the defaults, the scale goes from 0 to 1.1 in 0.32 seconds and then settles at 1 in 0.18.
  Push(scaleMultiplier, 1, duration * kLongStage, duration * kShortStage, delay, immediately, std::move(onCompleted));
}

void UIScaleAnimation::Hide(float scaleMultiplier, float duration, float delay, bool immediately,
                            SimpleCallback onCompleted) {
  // With the defaults, the scale grows to 1.1 in 0.18 seconds and then shrinks to 0 in 0.32.
  Push(scaleMultiplier, 0, duration * kShortStage, duration * kLongStage, delay, immediately, std::move(onCompleted));
}

void UIScaleAnimation::Push(float peak, float end, float first, float second, float delay, bool immediately,
                            SimpleCallback onCompleted) {
  // The old tween has to end even for an immediate change, or it would go on to overwrite the
  // scale set here.
  KillActive(scaleTweenCase);
  if (immediately) {
    rect->SetLocalScale(end);
    return onCompleted();
  }
  scaleTweenCase = DOPushScale(*rect, Vec3::All(peak), Vec3::All(end), first, second, Ease::Type::CubicOut,
                               Ease::Type::CubicIn, {delay});
  scaleTweenCase->OnComplete(std::move(onCompleted));
}

void UIFadeAnimation::Describe(Description<UIFadeAnimation>& type) {
  type.Field("fadeCanvasGroup", &UIFadeAnimation::fadeCanvasGroup);
}

void UIFadeAnimation::Show(float duration, float delay, bool immediately, SimpleCallback onCompleted) {
  fadeCanvasGroup->SetAlpha(0);
  Fade(1, duration, delay, immediately, std::move(onCompleted));
}

void UIFadeAnimation::Hide(float duration, float delay, bool immediately, SimpleCallback onCompleted) {
  Fade(0, duration, delay, immediately, std::move(onCompleted));
}

void UIFadeAnimation::Fade(float alpha, float duration, float delay, bool immediately, SimpleCallback onCompleted) {
  KillActive(fadeTweenCase);
  if (immediately) {
    fadeCanvasGroup->SetAlpha(alpha);
    return onCompleted();
  }
  fadeTweenCase = DOFade(*fadeCanvasGroup, alpha, duration, {delay, true})->OnComplete(std::move(onCompleted));
}

}  // namespace tilematch
