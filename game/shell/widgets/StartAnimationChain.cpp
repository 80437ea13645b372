/*
 * Play stores the list and the callback, then PlayNextAnimation passes itself to each animation as
 * the callback that continues the chain.
 */
#include "game/shell/widgets/StartAnimationChain.h"

#include <algorithm>

namespace {

bool IsWilling(const Ref<StartAnimation>& animation) { return animation && animation->CheckForAnimationPlay(); }

}  // namespace

bool StartAnimationChain::WantsToPlay(const Animations& animations) {
  return std::ranges::any_of(animations, IsWilling);
}

void StartAnimationChain::Play(Animations animations, Callback<> whenAllOver) {
  playing = std::move(animations);
  index = -1;
  actionToCallOnAllAnimationsOver = std::move(whenAllOver);
  PlayNextAnimation();
}

void StartAnimationChain::PlayNextAnimation() {
  ++index;
  // Willingness is checked again at each turn. An empty list, a null entry or an unwilling
  // animation ends the chain here.
  if (index >= std::ssize(playing) || !IsWilling(playing[index])) return OnAllAnimationsOver();
  playing[index]->OnPlayAnimation({this, &StartAnimationChain::PlayNextAnimation});
}
