#include "game/meta/makeover/interactions/InteractableSkipButton.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "game/core/services/GameDelegates.h"
#include "game/meta/makeover/interactions/CharacterSpinePlayableController.h"
#include "game/meta/makeover/interactions/MakeOverUiTimerAnimationController.h"

REGISTER(InteractableSkipButton);

namespace {

constexpr float kTimerCompletionDelay = 0.2f;

}  // namespace

void InteractableSkipButton::Describe(Description<InteractableSkipButton>& type) {
  type.Field("SkipButton", &InteractableSkipButton::SkipButton)
      .Call("OnSkipClicl", &InteractableSkipButton::OnSkipClicl);
}

void InteractableSkipButton::OnEnabled() {
  // Start from 0 with each task. An animation that was skipped has hidden the button, but never shown it again.
  GameDelegates::onAssignSlotSpineAnimationProgressBar.AddWhileEnabled(this, [this] { skipHideCount = 0; });
  GameDelegates::onInteractabeTaskShow.AddWhileEnabled(this, &InteractableSkipButton::OnShow);
  GameDelegates::onInteractabeTaskHide.AddWhileEnabled(this, &InteractableSkipButton::OnHide);
  GameDelegates::_SpineSkipButtonInterection.AddWhileEnabled(this, &InteractableSkipButton::TurnOnOffButtonInterection);
}

void InteractableSkipButton::OnSkipClicl() {
  if (SkipNotAllowed) return;
  SkipButton->Object().SetActive(false);
  GameDelegates::Raise_OnInteractabeTaskSkip();
  Tween::After(this, kTimerCompletionDelay, [] {
    const auto timer = MakeOverUiTimerAnimationController::Instance;
    if (timer && timer->Object().IsActiveInTree()) timer->CompleteTimerTweener();
  });
}

void InteractableSkipButton::TurnOnOffButtonInterection(bool State) {
  SkipNotAllowed = State;
  SkipButton->SetInteractable(!State);
}

void InteractableSkipButton::OnShow() {
  // A skip also cuts off animations, and these call OnShow when the task is already over. Keep the button hidden then.
  if (--skipHideCount <= 0 && !CharacterSpinePlayableController::isSkipRunning) SkipButton->Object().SetActive(true);
}

void InteractableSkipButton::OnHide() {
  SkipButton->Object().SetActive(false);
  ++skipHideCount;
}
