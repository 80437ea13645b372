/*
 * Keeps a teddy in its idle animation between other clips. Enabling it picks the idle. A landing
 * or a touch plays its own clip and restarts the one timer, which calls PlayIdle when it runs out.
 */
#include "game/board/pieces/drops/collectibles/LeafTeddyBearController.h"

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/helpers/KovrinExtensionsMethods.h"

REGISTER(LeafTeddyBearController);

void LeafTeddyBearController::Describe(Description<LeafTeddyBearController>& type) {
  type.Base<ExitDropController>()
      .Field("FallAnimationName", &LeafTeddyBearController::FallAnimationName)
      .Field("AllRandomIdles", &LeafTeddyBearController::AllRandomIdles)
      .Call("GenerateClone", &LeafTeddyBearController::GenerateClone);
}

void LeafTeddyBearController::PlayIdle() {
  // Don't interrupt a clip for whose end somebody waits, and don't wake a teddy that is frozen under an obstacle.
  if (Object().IsActiveInTree() && !finisher.IsRunning() && animator->State() != "Freeze") PlayAnimation(CurrentIdle);
}

void LeafTeddyBearController::PlayDropFallAnimation() {
  Show(FallAnimationName);
  IdleAgainSoon();
}

void LeafTeddyBearController::GenerateClone() {
  FlyAwayUnlessWanted(Match3TargetItemEnum::LeafAndTeddy, Match3BoardSoundEnums::LeafAndTeddyDestroyAudio);
}

void LeafTeddyBearController::OnMouseDown() {
  Wobble(Match3BoardSoundEnums::LeafAndTeddyFallAudio);
  IdleAgainSoon();
}

void LeafTeddyBearController::OnEnabled() {
  CurrentIdle = KovrinExtensionsMethods::GetRandomElement(AllRandomIdles);
  IdleAfter(0);
}

void LeafTeddyBearController::IdleAfter(float seconds) {
  // Only the latest request counts. If the teddy is touched again during the wait, the old timer
  // would otherwise cut the new clip short.
  idleTimer.Kill();
  idleTimer = Tween::After(this, seconds, &LeafTeddyBearController::PlayIdle);
}

// The wait is the length of the chosen idle, not of the clip that has just started. With an idle
// of 2 seconds, PlayIdle is called 2 seconds after the touch or landing.
void LeafTeddyBearController::IdleAgainSoon() { IdleAfter(GameUtilities::GetClipTime(*animator, CurrentIdle)); }
