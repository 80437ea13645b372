/*
 * Runs a chain in which the end of one animation starts the next. PlayNext is both the first step
 * and the callback given to each animation, and `index` holds the position between the calls.
 */
#include "game/shell/widgets/MainSceneStartAnimationPlayerSystem.h"

#include <algorithm>

REGISTER(MainSceneStartAnimationPlayerSystem);

namespace {

bool WantsToPlay(const Ref<BaseMainSceneStartAnimation>& animation) {
  return animation && animation->CheckForAnimationPlay();
}

}  // namespace

void MainSceneStartAnimationPlayerSystem::Describe(Description<MainSceneStartAnimationPlayerSystem>& type) {
  type.Field("MainSceneStartAnimations", &MainSceneStartAnimationPlayerSystem::MainSceneStartAnimations);
}

void MainSceneStartAnimationPlayerSystem::OnPlayMainSceneStartAnimationSystem(Callback<> whenAllOver) {
  actionToCallOnAllAnimationsOver = std::move(whenAllOver);
  // PlayNext raises the index before it reads it, so the first entry is 0.
  index = -1;
  PlayNext();
}

bool MainSceneStartAnimationPlayerSystem::CanPlayAnimations() const {
  return std::ranges::any_of(MainSceneStartAnimations, WantsToPlay);
}

void MainSceneStartAnimationPlayerSystem::OnCreated() {
  if (!instance) instance = this;
}

void MainSceneStartAnimationPlayerSystem::PlayNext() {
  if (++index >= std::ssize(MainSceneStartAnimations) || !WantsToPlay(MainSceneStartAnimations[size_t(index)])) {
    // A null entry ends the chain too. The member is emptied before the call, so the callback may
    // start a new round without its own callback being lost.
    return std::exchange(actionToCallOnAllAnimationsOver, {})();
  }
  MainSceneStartAnimations[size_t(index)]->OnPlayAnimation({this, &MainSceneStartAnimationPlayerSystem::PlayNext});
}
