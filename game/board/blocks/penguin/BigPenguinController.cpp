/*
 * Keeps the penguin moving with one routine at a time, held in `acting`. OnEnabled starts Begin,
 * which leads into the endless Cycle. PlayLaugh and PlayRandomAnimationCycle stop the current
 * routine and start another in its place. IsPauseCycle is set during a laugh and turns away clicks
 * and requests for another animation. A separate routine waits for the end of the level and plays
 * the farewell.
 */
#include "game/board/blocks/penguin/BigPenguinController.h"

#include "engine/draw/SkeletonView.h"
#include "engine/motion/Animator.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/time/Random.h"
#include "game/board/core/animation/BoardEffects.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/sound/Match3SoundComponent.h"
#include "game/core/helpers/SkeletonAnimationExtensions.h"

REGISTER(BigPenguinController);
REGISTER(BigPenguinView);
REGISTER(BigPenguinAnimationComponent);

namespace {

constexpr float kStartDelay = 0.2f;

}  // namespace

void BigPenguinController::Describe(Description<BigPenguinController>& type) {
  using Self = BigPenguinController;
  type.Base<SquareGroupBlockController>()
      .Field("spineToPlayAnimation", &Self::spineToPlayAnimation)
      .Field("LastNonTargetMovingClone", &Self::LastNonTargetMovingClone)
      .Field("collection", &Self::collection)
      .Field("LaughAnim", &Self::LaughAnim)
      .Field("hiddenSlots", &Self::hiddenSlots)
      .Call("PlayLaugh", &Self::PlayLaugh)
      .Call("PlayDropFallAnimation", &Self::PlayDropFallAnimation)
      .Call("GenerateClone", &Self::GenerateClone);
}

void BigPenguinController::OnEnabled() {
  // A laugh that was stopped midway would have left this set, and clicks would then be ignored.
  IsPauseCycle = false;
  CurrentAnimIndex = Random::Range(0, int(collection.size()));
  acting = Run(Begin());
  // This routine is not kept in `acting`, so a laugh or a new cycle does not end the wait for the
  // level's end.
  Run(LeaveAtTheEnd());
}

void BigPenguinController::AnimateClick() {
  if (!IsPauseCycle) animator->Play("Click");
}

Routine BigPenguinController::LeaveAtTheEnd() {
  // There may be no play state yet, so its absence counts as not complete.
  co_await Until([] { return PlayState() && PlayState()->IsComplete(); });
  animator->Play("Farewell");
}

Routine BigPenguinController::Begin() {
  for (const std::string& slot : hiddenSlots) SkeletonAnimationExtensions::ToggleSlot(*spineToPlayAnimation, slot, 0);
  co_await Seconds(kStartDelay);
  co_await PlayOnce(collection.at(CurrentAnimIndex));
  // Cycle starts at the same index, so the chosen animation fills two turns before the next one
  // follows.
  co_await Cycle(CurrentAnimIndex);
}

void BigPenguinController::PlayRandomAnimationCycle(int index) {
  if (IsPauseCycle || index < 0 || index >= std::ssize(collection)) return;
  acting.Stop();
  acting = Run(Cycle(index));
}

Routine BigPenguinController::Cycle(int index) {
  // This loop has no end of its own and runs until `acting` is stopped. With the three default
  // animations, index 1 gives "Hi", "Idle", "Happy", "Hi". The index must lie within `collection`,
  // which must not be empty.
  for (size_t mood = index;; mood = (mood + 1) % collection.size()) co_await PlayOnce(collection[mood]);
}

void BigPenguinController::PlayLaugh() {
  // A laugh may interrupt another one. The stopped routine no longer clears IsPauseCycle, so the
  // flag stays set until the new laugh is over.
  acting.Stop();
  acting = Run(Laugh());
}

Routine BigPenguinController::Laugh() {
  IsPauseCycle = true;
  co_await PlayOnce(LaughAnim);
  IsPauseCycle = false;
  co_await Cycle(0);
}

// Plays the animation as a loop until the next one replaces it. An animation that ends by itself counts as unsettled
// (Animated::Unsettled), and the test driver would wait for the penguin forever.
Seconds BigPenguinController::PlayOnce(const std::string& animation) {
  spineToPlayAnimation->Play(0, animation, true);
  // The wait covers one pass of the loop. It takes effect only when the caller awaits it.
  return Seconds(spineToPlayAnimation->Length(animation));
}

void BigPenguinController::GenerateClone() {
  GameObject& penguin = spineToPlayAnimation->Object();
  // The scale is set before the goal check, so the penguin vanishes in both cases. The object
  // stays active, and its position and angle still serve the clone.
  penguin.SetLocalScale(0);
  if (Match3MyTargetItemManager::Instance->IsTarget(Match3TargetItemEnum::Penguin)) return;
  BoardEffects::Play(LastNonTargetMovingClone, penguin.Position(), penguin.Angle());
}

void BigPenguinView::Describe(Description<BigPenguinView>& type) {
  type.Base<LayeredBlockView>().Field("lowAudio", &BigPenguinView::decreaseAudio);
}

void BigPenguinAnimationComponent::Describe(Description<BigPenguinAnimationComponent>& type) {
  type.Base<BlockAnimationComponent>()
      .Field("MainObject", &BigPenguinAnimationComponent::MainObject)
      .Call("PlayFinalSpineAniamtion", &BigPenguinAnimationComponent::PlayFinalSpineAniamtion);
}

void BigPenguinAnimationComponent::RegisterHideBaseStartAction(Callback<> action) {
  // The action has to be stored first, because OnHideBaseStart takes no argument and can only run
  // what is registered.
  RegisterHideBaseStartEvent(std::move(action));
  OnHideBaseStart();
}
