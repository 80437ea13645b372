/*
 * Shows the hint in two stages and hides it at once. OnPlayInAnimation switches the component's
 * object on but keeps the animated part hidden, and a delayed call then shows that part and starts
 * the pop-in and the clip together. OnPlayOutAnimation stops the clip and switches the whole
 * object off.
 */
#include "game/liveops/passes/screens/SeasonPassHelpUIPanel.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "game/shell/widgets/ObjectsPopInUIAnimation.h"

REGISTER(SeasonPassHelpUIPanel);
REGISTER(SeasonPassHintUIAnimation);

void SeasonPassHintUIAnimation::Describe(Description<SeasonPassHintUIAnimation>& type) {
  using Self = SeasonPassHintUIAnimation;
  type.Field("objectsPopInUIAnimation", &Self::objectsPopInUIAnimation)
      .Field("hintInAnimator", &Self::hintInAnimator)
      .Field("hintInAnimationID", &Self::hintInAnimationID);
}

void SeasonPassHintUIAnimation::OnPlayInAnimation() {
  constexpr float kLeadSeconds = 0.2f;
  Object().SetActive(true);
  hintInAnimator->Object().SetActive(false);
  // Resets the objects during the wait, so that the pop-in also starts from the beginning when the
  // hint is shown a second time.
  objectsPopInUIAnimation->OnResetOnlyPopInAnimation();
  Tween::After(this, kLeadSeconds, &SeasonPassHintUIAnimation::OnPlayObjectsPopInAnimations);
}

void SeasonPassHintUIAnimation::OnPlayObjectsPopInAnimations() {
  hintInAnimator->Object().SetActive(true);
  objectsPopInUIAnimation->OnPlayOnlyPopInAnimation({});
  hintInAnimator->Play(hintInAnimationID);
}

void SeasonPassHintUIAnimation::OnPlayOutAnimation() {
  hintInAnimator->Stop();
  Object().SetActive(false);
}

// This is the length of the clip alone, without the 0.2 seconds that OnPlayInAnimation waits
// before it starts.
float SeasonPassHintUIAnimation::GetAnimationTime() const { return hintInAnimator->ClipLength(hintInAnimationID); }

void SeasonPassHelpUIPanel::Describe(Description<SeasonPassHelpUIPanel>& type) {
  using Self = SeasonPassHelpUIPanel;
  type.Field("seasonPassHintUIAnimation", &Self::seasonPassHintUIAnimation)
      .Call("OnButtonClick_ShowHint", &Self::OnButtonClick_ShowHint)
      .Call("OnButtonClick_ClosePanel", &Self::OnButtonClick_ClosePanel);
}
