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
  next = 0;
  actionToCallOnAllAnimationsOver = std::move(whenAllOver);
  PlayNextAnimation();
}

void StartAnimationChain::PlayNextAnimation() {
  if (next >= playing.size() || !IsWilling(playing[next])) return OnAllAnimationsOver();
  playing[next++]->OnPlayAnimation({this, &StartAnimationChain::PlayNextAnimation});
}
