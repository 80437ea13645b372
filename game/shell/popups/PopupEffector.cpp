/*
 * Opens a panel with a chain of scale animations and closes it with a short wait during which it
 * can't be pressed. Both share the sequence `s1`: each first completes the one that is still
 * running, so the earlier callback runs before the new animation is set up.
 */
#include "game/shell/popups/PopupEffector.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"
#include "engine/ui/Rect.h"

REGISTER(PopupEffector);

namespace {

constexpr float kElasticFrom = 0.7f;
constexpr float kElasticSeconds = 1;
constexpr float kCloseSeconds = 0.1f;

}  // namespace

void PopupEffector::Describe(Description<PopupEffector>& type) {
  type.Field("EditEffectForThisPanel", &PopupEffector::EditEffectForThisPanel)
      .Field("IsNewEffect", &PopupEffector::IsNewEffect)
      .Field("PopOpenNew1Duration", &PopupEffector::PopOpenNew1Duration)
      .Field("PopOpenNew2Duration", &PopupEffector::PopOpenNew2Duration)
      .Field("PopOpenNew3Duration", &PopupEffector::PopOpenNew3Duration)
      .Field("PopOpenNews4Duration", &PopupEffector::PopOpenNews4Duration)
      .Field("PopOpenNews5Duration", &PopupEffector::PopOpenNews5Duration)
      .Field("PopOpenNewStep1Scale", &PopupEffector::PopOpenNewStep1Scale)
      .Field("PopOpenNewStep2Scale", &PopupEffector::PopOpenNewStep2Scale)
      .Field("PopOpenNewStep3Scale", &PopupEffector::PopOpenNewStep3Scale)
      .Field("PopOpenStepNew4Scale", &PopupEffector::PopOpenStepNew4Scale)
      .Field("PopOpenStepNew5Scale", &PopupEffector::PopOpenStepNew5Scale);
}

void PopupEffector::PlayPopOpenEffect(Callback<> callback) {
  ForceCompleteCurrentRunning();
  // The callback that was just completed may have destroyed the panel. The new caller still gets
  // its call, but the panel isn't touched.
  if (!IsAlive()) return callback();
  TakeParts();
  MyCanvasGroup->SetAlpha(1);
  MyCanvasGroup->SetInteractable(true);
  Object().SetLocalScale(IsNewEffect ? kElasticFrom : 1);
  s1 = Tween::Sequence(this).SetUnscaled(!IsNewEffect && !EditEffectForThisPanel).OnComplete(std::move(callback));
  if (IsNewEffect) {
    s1.Append(Tween::Scale(MyPanel, 1, kElasticSeconds).SetEase(Ease::OutElastic));
    return;
  }
  // With the default values the scale goes from 1 to 1.07, 1.1, 0.96, 1.02 and back to 1, in about
  // 0.67 seconds.
  s1.Append(Tween::Scale(MyPanel, PopOpenNewStep1Scale, PopOpenNew1Duration))
      .Append(Tween::Scale(MyPanel, PopOpenNewStep2Scale, PopOpenNew2Duration))
      .Append(Tween::Scale(MyPanel, PopOpenNewStep3Scale, PopOpenNew3Duration))
      .Append(Tween::Scale(MyPanel, PopOpenStepNew4Scale, PopOpenNews4Duration))
      .Append(Tween::Scale(MyPanel, PopOpenStepNew5Scale, PopOpenNews5Duration));
}

void PopupEffector::PlayPopCloseEffect(Callback<> finishCall) {
  ForceCompleteCurrentRunning();
  if (!IsAlive()) return finishCall();
  TakeParts();
  MyCanvasGroup->SetInteractable(false);
  s1 = Tween::Sequence(this)
           .SetUnscaled(!EditEffectForThisPanel)
           .Interval(kCloseSeconds)
           .OnComplete([this, finishCall = std::move(finishCall)] {
             // This comes before `finishCall`, which may destroy the panel. A panel that is kept
             // can be pressed when it is shown again.
             MyCanvasGroup->SetInteractable(true);
             finishCall();
           });
}

// `s1` is emptied before the old sequence completes. So a callback that starts a new animation can
// store it in `s1` without losing it, and a nested call doesn't complete the old one twice.
void PopupEffector::ForceCompleteCurrentRunning() { std::exchange(s1, {}).Complete(); }

// A panel that lacks one of these components gets it here, so the code above can use both without
// a check.
void PopupEffector::TakeParts() {
  MyCanvasGroup = &Object().GetOrAdd<Group>();
  MyPanel = &Object().GetOrAdd<Rect>();
}
