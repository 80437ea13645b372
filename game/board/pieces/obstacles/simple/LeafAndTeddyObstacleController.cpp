/*
 * Plays the hit, idle and click animations of stacked leaves itself instead of leaving them to the
 * base class. CurrentObstalceType holds the layer that was hit, so the value LeafAndTeddy2 means
 * that one leaf is left. That state starts an idle animation after a rest and selects the click
 * animation.
 */
#include "game/board/pieces/obstacles/simple/LeafAndTeddyObstacleController.h"

#include "engine/motion/Animator.h"
#include "engine/objects/Template.h"
#include "engine/time/Random.h"
#include "game/board/core/kinds/ObstacleItemType.h"

REGISTER(LeafAndTeddyObstacleController);

namespace {

using enum ObstacleItemType;

constexpr float kLastLeafRest = 1.5f;

}  // namespace

void LeafAndTeddyObstacleController::Describe(Description<LeafAndTeddyObstacleController>& type) {
  using Self = LeafAndTeddyObstacleController;
  type.Base<BoardCandyObstacleItemController>()
      .Field("_Animator", &Self::_Animator)
      .Field("LeafAndTeddy3Template", &Self::LeafAndTeddy3Template)
      .Field("LeafAndTeddy2Template", &Self::LeafAndTeddy2Template)
      .Field("LeafAndTeddy1Template", &Self::LeafAndTeddy1Template)
      .Field("RandomAnim1Name", &Self::RandomAnim1Name)
      .Field("RandomAnim2Name", &Self::RandomAnim2Name)
      .Field("CurrentSelected", &Self::CurrentSelected)
      .Field("CurrentObstalceType", &Self::CurrentObstalceType);
}

void LeafAndTeddyObstacleController::Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) {
  AnimateObstacleDestroy();
  // IgnorePlay keeps the base class from starting an animation over the one played above.
  BoardCandyObstacleItemController::Animate(nearEnd, startFall, onComplete, {.IgnorePlay = true});
}

void LeafAndTeddyObstacleController::AnimateObstacleDestroy() {
  CurrentObstalceType = ItemType();
  _Animator->Play(StateName());
  PlayParticle(GetObstacleParticleTemplate(CurrentObstalceType));
  if (CurrentObstalceType != LeafAndTeddy2) return;
  Tween::After(this, kLastLeafRest, [this] {
    // If the last leaf is hit during the 1.5 seconds, the field has become LeafAndTeddy1, and an
    // idle must not replace the removal.
    if (CurrentObstalceType == LeafAndTeddy2) PlayRandomIfState1();
  }).SetScaled();
}

LeafAndTeddyObstacleController::TemplatePtr LeafAndTeddyObstacleController::GetObstacleParticleTemplate(
    ObstacleItemType type) const {
  if (type == LeafAndTeddy1) return LeafAndTeddy1Template;
  if (type == LeafAndTeddy2) return LeafAndTeddy2Template;
  return type == LeafAndTeddy3 ? LeafAndTeddy3Template : nullptr;
}

void LeafAndTeddyObstacleController::PlayRandomIfState1() {
  const bool second = Random::Range(0, 4) >= 2;
  // A draw of 0 or 1 selects the first idle, 2 or more the second. The trigger below has to match
  // the selected state.
  CurrentSelected = second ? RandomAnim2Name : RandomAnim1Name;
  _Animator->Play(CurrentSelected);
  _Animator->Trigger(second ? "IsIdle2" : "IsIdle1");
}

void LeafAndTeddyObstacleController::PlayClickAnimation() {
  PrepareAnimation();
  // After a hit on LeafAndTeddy2 the leaf on show is LeafAndTeddy1, so its click state is named
  // directly.
  _Animator->Play(CurrentObstalceType == LeafAndTeddy2 ? "LeafAndTeddy1Click" : StateName("Click"));
}
