/*
 * Drives a penguin's skeleton with routines, of which only one runs at a time. Enabling the
 * penguin starts a greeting that leads into an endless cycle. A touch or a landing replaces the
 * running routine with a laugh, after which the cycle starts from the first animation. They all go
 * through Begin, which stops the old routine. A second component prepares the copy that flies
 * away.
 */
#include "game/board/pieces/drops/collectibles/PenguineDropController.h"

#include "engine/draw/SkeletonView.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/sound/CandyAudioPoolManager.h"
#include "game/core/helpers/SkeletonAnimationExtensions.h"

REGISTER(PenguineDropController);
REGISTER(PenguineTargetMoverHelper);

namespace {

constexpr double kFirstMoodDelay = 0.2;
// These names are passed on exactly as written, so their odd spelling must stay.
constexpr std::string_view kSlotsLeftBehind[] = {"EAR COVER",  "GLASSES",    "SWEATER",   "MUFLER", "Wing1 (2)3",
                                                 "Wing1 (2)2", "Wing1 (2)4", "Wing1 (2)", "Wing3",  "Wing4"};

}  // namespace

void PenguineDropController::Describe(Description<PenguineDropController>& type) {
  type.Base<ExitDropController>()
      .Field("spineToPlayAnimation", &PenguineDropController::spineToPlayAnimation)
      .Call("GenerateClone", &PenguineDropController::GenerateClone)
      .Call("TestAnimation", &PenguineDropController::TestAnimation);
}

void PenguineDropController::PlayRandomAnimationCycle(int AnimIndex) {
  // Cycle uses its first index unchecked, so the range is tested here. With three animations, 0 to
  // 2 are accepted, while -1 and 3 do nothing.
  if (!IsPauseCycle && AnimIndex >= 0 && AnimIndex < std::ssize(collection)) Begin(Cycle(AnimIndex));
}

void PenguineDropController::PlayLaugh() { Begin(Laugh()); }

void PenguineDropController::GenerateClone() {
  // A scale of zero hides the penguin, but keeps its position and angle, which the copy takes
  // over. This happens even if a goal needs penguins.
  Object().SetLocalScale(0);
  FlyAwayUnlessWanted(Match3TargetItemEnum::Penguin, Match3BoardSoundEnums::PenguinDestroyAudio);
}

// Replays the greeting without its delay, with the index chosen when the penguin was last enabled.
void PenguineDropController::TestAnimation() { Begin(Greet(0)); }

void PenguineDropController::OnMouseDown() {
  CandyAudioPoolManager::Play(Match3BoardSoundEnums::PenguinTapAudio);
  PlayLaugh();
}

void PenguineDropController::OnEnabled() {
  CurrentAnimIndex = Random::Range(0, int(collection.size()));
  Begin(Greet(kFirstMoodDelay));
}

void PenguineDropController::Begin(Routine routine) {
  acting.Stop();
  // A laugh that is stopped halfway never reaches its own reset, and PlayRandomAnimationCycle
  // would stay blocked. The reset comes before Run, so that a new laugh can set the flag again.
  IsPauseCycle = false;
  acting = Run(std::move(routine));
}

Seconds PenguineDropController::Act(std::string_view animation) {
  // The next animation replaces this one when it ends. Still play it as a loop, because Animated::Unsettled ignores
  // loops. Otherwise the driver would wait for the penguin forever.
  return Seconds(spineToPlayAnimation->Play(0, animation, true)->Length());
}

Routine PenguineDropController::Cycle(int index) {
  // Never ends by itself, and needs at least one animation for the remainder. Starting at 1 with
  // three animations, it plays 1, 2, 0, 1 and so on.
  for (;; index = (index + 1) % int(collection.size())) co_await Act(collection[index]);
}

Routine PenguineDropController::Greet(double delay) {
  co_await Seconds(delay);
  co_await Act(collection[CurrentAnimIndex]);
  // The cycle begins with the animation that was just played. With index 1 and the default
  // collection, the order is Hi, Hi, Idle, Happy.
  co_await Cycle(CurrentAnimIndex);
}

Routine PenguineDropController::Laugh() {
  IsPauseCycle = true;
  co_await Act(LaughAnim);
  // This must come before the cycle, because Cycle does not return.
  IsPauseCycle = false;
  co_await Cycle(0);
}

void PenguineTargetMoverHelper::Describe(Description<PenguineTargetMoverHelper>& type) {
  type.Field("spineToPlayAnimation", &PenguineTargetMoverHelper::spineToPlayAnimation);
}

void PenguineTargetMoverHelper::InitPenguineState() {
  spineToPlayAnimation->Play(0, "Happy");
  for (const std::string_view slot : kSlotsLeftBehind)
    SkeletonAnimationExtensions::ToggleSlot(*spineToPlayAnimation, slot, 0);
}
