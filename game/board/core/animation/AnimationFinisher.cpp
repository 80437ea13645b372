#include "game/board/core/animation/AnimationFinisher.h"

#include <memory>
#include <utility>

void AnimationFinisher::Begin(EndSteps steps) {
  Interrupt();
  pending = std::move(steps);
}

void AnimationFinisher::ReleaseKey() {
  if (pending) pending->key.Release();
}

void AnimationFinisher::Interrupt() {
  while (pending) Finish();
}

void AnimationFinisher::Finish() {
  if (!pending) return;
  EndSteps steps = std::move(*pending);
  Forget();
  steps.nearEnd();
  steps.startFall();
  steps.key.Release();
  steps.tidy();
  steps.onComplete();
}

void AnimationFinisher::After(Owner host, float seconds, void (AnimationFinisher::*step)()) {
  if (pending) timers.push_back(Tween::After(host, seconds, [this, step] { (this->*step)(); }).SetScaled());
}

void AnimationFinisher::Forget() {
  pending.reset();
  for (const Tween& timer : timers) timer.Kill();
  timers.clear();
}

void AnimationFinisher::RunStep(Callback<> EndSteps::* step) {
  if (pending) std::exchange((*pending).*step, nullptr)();
}

Callback<> AfterAll(int count, Callback<> last) {
  if (count == 0) last();
  return {Forever(), [left = std::make_shared<int>(count), last = std::move(last)] {
            if (--*left == 0) last();
          }};
}
