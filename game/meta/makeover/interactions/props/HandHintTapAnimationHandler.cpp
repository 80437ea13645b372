/*
 * Shows a tapping hand over a target in an endless cycle of two seconds hidden and two seconds
 * shown. PlayAnimation picks the target and starts the cycle, whose steps are ShowTap and EndTap.
 * `isHintPlaying` keeps a second cycle from starting, and StopAnimation or disabling clears it so
 * that the hint can be started again. A skip sets `isSkipRunning`, which blocks every later start.
 */
#include "game/meta/makeover/interactions/props/HandHintTapAnimationHandler.h"

#include "engine/draw/SkeletonView.h"
#include "engine/objects/GameObject.h"
#include "game/core/services/GameDelegates.h"
#include "game/meta/makeover/interactions/CharacterSpinePlayableController.h"

REGISTER(HandHintTapAnimationHandler);

namespace {

constexpr float kTapHintPause = 2;
constexpr float kTapHintShown = 2;

}  // namespace

void HandHintTapAnimationHandler::Describe(Description<HandHintTapAnimationHandler>& type) {
  type.Field("TriggerAnimationName", &HandHintTapAnimationHandler::TriggerAnimationName)
      .Field("HandObject", &HandHintTapAnimationHandler::HandObject)
      .Field("hintPos", &HandHintTapAnimationHandler::hintPos)
      .Field("offset", &HandHintTapAnimationHandler::offset)
      .Call("PlayAnimation", &HandHintTapAnimationHandler::PlayAnimation)
      .Call("StopAnimation", &HandHintTapAnimationHandler::StopAnimation);
}

void HandHintTapAnimationHandler::OnEnabled() {
  GameDelegates::onInteractabeTaskSkip.AddWhileEnabled(this, [this] {
    // Nothing here clears this flag, so it outlasts disabling and enabling.
    isSkipRunning = true;
    StopAnimation();
  });
}

void HandHintTapAnimationHandler::OnDisabled() {
  // Without this, PlayAnimation would still see a running hint after the next enabling and refuse
  // to start.
  isHintPlaying = false;
  HandMoveSequance.Kill();
}

void HandHintTapAnimationHandler::PlayAnimation() {
  if (isSkipRunning || isHintPlaying) return;
  const auto target =
      std::ranges::find_if(hintPos, [](const GameObject* spot) { return spot && spot->IsActiveInTree(); });
  // The flag is still unset here, so a later call can try again when a target has become visible.
  if (target == hintPos.end()) return;
  isHintPlaying = true;
  // Placed once per start. The hand doesn't follow a target that moves during the cycle.
  HandObject->Object().SetPosition((*target)->Position() + offset);
  HandMoveSequance = Tween::Sequence(this)
                         .Interval(kTapHintPause)
                         .Call([this] { ShowTap(); })
                         .Interval(kTapHintShown)
                         .Call([this] { EndTap(); })
                         .SetLoops(Tween::kEndless);
}

void HandHintTapAnimationHandler::ShowTap() {
  HandObject->Object().SetActive(true);
  HandObject->Play(0, TriggerAnimationName);
}

void HandHintTapAnimationHandler::EndTap() {
  HandObject->Object().SetActive(false);
  // The normal case: leave the sequence alone, and it goes on with the next pause.
  if (!CharacterSpinePlayableController::isSkipRunning && Object().IsActiveInTree()) return;
  // During a skip, or in a hidden tree, switch off the whole hint object and not just the hand.
  Object().SetActive(false);
  HandMoveSequance.Kill();
}

void HandHintTapAnimationHandler::StopAnimation() {
  isHintPlaying = false;
  HandMoveSequance.Kill();
  HandObject->Object().SetActive(false);
}
