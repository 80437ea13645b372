#include "game/board/core/animation/AnimationFinisher.h"

#include <memory>
#include <utility>

void AnimationFinisher::Begin(Debts debts) {
  Interrupt();
  owed = std::move(debts);
}

void AnimationFinisher::ReleaseKey() {
  if (owed) owed->key.Release();
}

void AnimationFinisher::Interrupt() {
  while (owed) Finish();
}

void AnimationFinisher::Finish() {
  if (!owed) return;
  Debts debts = std::move(*owed);
  Forget();
  debts.nearEnd();
  debts.startFall();
  debts.key.Release();
  debts.tidy();
  debts.onComplete();
}

void AnimationFinisher::After(Owner host, float seconds, void (AnimationFinisher::*step)()) {
  if (owed) timers.push_back(Tween::After(host, seconds, [this, step] { (this->*step)(); }).SetScaled());
}

void AnimationFinisher::Forget() {
  owed.reset();
  for (const Tween& timer : timers) timer.Kill();
  timers.clear();
}

void AnimationFinisher::Pay(Callback<> Debts::* debt) {
  if (owed) std::exchange((*owed).*debt, nullptr)();
}

Callback<> AfterAll(int count, Callback<> last) {
  if (count == 0) last();
  return {Forever(), [left = std::make_shared<int>(count), last = std::move(last)] {
            if (--*left == 0) last();
          }};
}
