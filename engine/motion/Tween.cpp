/*
 * Turns calls on a Tween handle into work on a shared TweenState. The functions that create tweens
 * start a state and wrap it in a handle. The setters go through Change, which skips a tween that
 * is no longer running and returns a handle for the next call in the chain. Steps for a sequence
 * first pass Takes, so a step that comes too late is killed instead of running alone. Copies of a
 * handle share one state, so a change through one shows in the others.
 */
#include "engine/motion/Tween.h"

#include "engine/motion/TweenParts.h"
#include "engine/motion/TweenState.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Promise.h"

namespace {

// The start value is copied here and returned by the getter, so it is fixed at the call, even if a
// delay follows.
template <class T>
Tween ValueTween(Handle owner, T from, T to, float seconds, std::function<void(T)> show) {
  return TweenState::Start(owner, seconds, TweenMotion([from] { return from; }, std::move(show), to));
}

// Returns whether the sequence accepts the step. If the sequence has already ended, kills the step, so that the step's
// OnKill callbacks run.
bool Takes(const std::shared_ptr<TweenState>& sequence, const Tween& step) {
  if (sequence && !sequence->HasEnded()) return sequence->ExpectSequence();
  // Does nothing for an empty handle, which is what Interval and the Prepend of a pause pass in.
  step.Kill();
  return false;
}

}  // namespace

template <class F>
Tween Tween::Change(const F& change) const {
  // Copy this handle first. `change` may run code of the game that assigns another tween to it.
  const Tween self = *this;
  // The copy also keeps the state alive until `change` returns, in case the game drops its last
  // other handle.
  if (IsRunning()) change(*self.state);
  return self;
}

Tween Tween::Value(TweenTarget owner, float from, float to, float seconds, std::function<void(float)> show) {
  return ValueTween(owner, from, to, seconds, std::move(show));
}

Tween Tween::Value(TweenTarget owner, Vec2 from, Vec2 to, float seconds, std::function<void(Vec2)> show) {
  return ValueTween(owner, from, to, seconds, std::move(show));
}

Tween Tween::Value(TweenTarget owner, Vec3 from, Vec3 to, float seconds, std::function<void(Vec3)> show) {
  return ValueTween(owner, from, to, seconds, std::move(show));
}

Tween Tween::Value(TweenTarget owner, Color from, Color to, float seconds, std::function<void(Color)> show) {
  return ValueTween(owner, from, to, seconds, std::move(show));
}

Tween Tween::Property(TweenTarget owner, std::function<float()> get, std::function<void(float)> set, float to,
                      float seconds) {
  return TweenState::Start(owner, seconds, TweenMotion(std::move(get), std::move(set), to));
}

// This tween has no motion: its duration is just the time to wait.
Tween Tween::After(TweenTarget owner, float seconds, Action call) {
  return TweenState::Start(owner, seconds).SetUnscaled().OnComplete(std::move(call));
}

// Each loop is one waiting time, and OnStep runs at its end. With 2 seconds, the calls come at 2,
// 4 and 6, and none at the beginning.
Tween Tween::Every(TweenTarget owner, float seconds, Action call) {
  return TweenState::Start(owner, seconds).SetUnscaled().SetLoops(kEndless).OnStep(std::move(call));
}

Tween Tween::Sequence(TweenTarget owner) { return TweenState::StartSequence(owner); }

Tween Tween::Append(const Tween& step) const {
  if (Takes(state, step)) state->Append(step);
  return *this;
}

Tween Tween::Join(const Tween& step) const {
  // If a step of 1 second was appended and then another, the joined step starts at 1, together
  // with the second.
  if (Takes(state, step)) state->Insert(state->LastAppendedAt(), step);
  return *this;
}

Tween Tween::Insert(float at, const Tween& step) const {
  if (Takes(state, step)) state->Insert(at, step);
  return *this;
}

Tween Tween::Interval(float seconds) const {
  if (Takes(state, {})) state->AppendInterval(seconds);
  return *this;
}

// The call becomes a step of 0 seconds with the sequence's owner. If the sequence has ended,
// Append kills that step, so the function doesn't run. The empty handle is sorted out first
// because the owner comes from the state.
Tween Tween::Call(Action call) const { return state ? Append(After(state->GetOwner(), 0, std::move(call))) : *this; }

Tween Tween::Insert(float at, Action call) const {
  return state ? Insert(at, After(state->GetOwner(), 0, std::move(call))) : *this;
}

Tween Tween::Prepend(float seconds) const {
  if (Takes(state, {})) state->Prepend(seconds, {});
  return *this;
}

Tween Tween::Prepend(const Tween& step) const {
  if (Takes(state, step)) state->Prepend(0, step);
  return *this;
}

void Tween::KillAll(TweenTarget target) {
  TweenState::ForEach([&](TweenState& tween) {
    if (tween.IsOf(target)) tween.End();
  });
}

void Tween::CompleteAll(TweenTarget target) {
  TweenState::ForEach([&](TweenState& tween) {
    if (tween.IsOf(target)) tween.Complete();
  });
}

bool Tween::IsAnyRunning(TweenTarget target) {
  bool found = false;
  // ForEach visits the remaining tweens after a match too, so an earlier result has to be kept.
  TweenState::ForEach([&](const TweenState& tween) { found = found || (tween.IsOf(target) && tween.IsRunning()); });
  return found;
}

void Tween::KillBelow(TweenTarget root) {
  const GameObject* const top = ObjectOf(root);
  if (!top) return;
  TweenState::ForEach([&](TweenState& tween) {
    const GameObject* const object = ObjectOf(tween.GetOwner());
    // The owner may be something without an object, such as a service. Such tweens are left
    // running.
    if (object && object->IsBelow(*top)) tween.End();
  });
}

Tween Tween::SetEase(Ease ease, float strength, float period) const {
  return Change([&](TweenState& tween) {
    tween.ease = ease;
    tween.strength = strength;
    tween.period = period;
    // Drops a curve set earlier, so that the later of two SetEase calls counts.
    tween.curve = {};
  });
}

Tween Tween::SetEase(const Curve& curve) const {
  return Change([&](TweenState& tween) { tween.curve = curve; });
}

Tween Tween::SetDelay(float seconds) const {
  return Change([&](TweenState& tween) {
    if (seconds > 0) tween.TakeBack();
    tween.delay = std::max(seconds, 0.0f);
  });
}

Tween Tween::SetLoops(int count, Loop kind) const {
  return SetLoops(count).Change([&](TweenState& tween) { tween.loop = kind; });
}

Tween Tween::SetLoops(int count) const {
  return Change([&](TweenState& tween) { tween.SetLoops(count); });
}

Tween Tween::SetUnscaled(bool unscaled) const {
  return Change([&](TweenState& tween) {
    // The time up to now still belongs to the old clock, so it is settled before the switch. Then
    // the clock starts afresh on the new one. SetPace and SetPaused settle the time first for the
    // same reason.
    tween.CatchUp();
    tween.unscaled = unscaled;
    tween.RestartClock();
  });
}

Tween Tween::SetRelative() const {
  return Change([](TweenState& tween) {
    // A tween of 0 seconds has already set its end value. That is undone before the change and
    // shown again after it: from 2, a relative move by 5 must end at 7, not at 10.
    tween.TakeBack();
    if (tween.motion) tween.motion->relative = true;
    tween.ShowIfInstant();
  });
}

Tween Tween::SetSpeed(float unitsPerSecond) const {
  return Change([&](TweenState& tween) {
    if (unitsPerSecond > 0) tween.TakeBack();
    tween.speed = unitsPerSecond;
  });
}

Tween Tween::SetPace(float factor) const {
  return Change([&](TweenState& tween) {
    tween.CatchUp();
    // A negative factor would run time backwards, so it counts as 0, which holds the tween still.
    tween.pace = std::max(factor, 0.0f);
  });
}

Tween Tween::SetPaused(bool paused) const {
  return Change([&](TweenState& tween) {
    tween.CatchUp();
    tween.paused = paused;
  });
}

Tween Tween::From(TweenValue start) const {
  return Change([&](TweenState& tween) { tween.From(start); });
}

Tween Tween::From() const {
  return Change([](TweenState& tween) { tween.From(std::nullopt); });
}

Tween Tween::On(Moment moment, Action call) const {
  if (state && !state->HasEnded()) {
    state->AddHook(moment, std::move(call));
  } else if (moment == Moment::Kill) {
    // The tween has already ended, or the handle is empty, so a Kill callback is due now. It still
    // runs later and not inside this call, and Forever keeps it independent of any target.
    // Callbacks for other moments are dropped.
    After(Forever(), 0, std::move(call));
  }
  return *this;
}

void Tween::Kill() const {
  if (state) state->End();
}

void Tween::Complete() const {
  if (state) state->Complete();
}

bool Tween::IsRunning() const { return state && state->IsRunning(); }
bool Tween::IsPaused() const { return IsRunning() && state->paused; }
int Tween::LoopsDone() const { return state ? state->LoopsDone() : 0; }
float Tween::Duration() const { return state ? float(state->Duration()) : 0; }

// An empty Wait lets the routine go on at once if there is nothing to wait for.
Wait Tween::operator co_await() const { return IsRunning() ? Wait(state->waiters, "Tween") : Wait(); }

Promise<> Tween::ToPromise() const {
  if (!IsRunning()) return Promise<>::Done();
  const Promise<> ended;
  // Forever is the owner here, so the promise is also resolved when the tween ended because its
  // target was destroyed.
  state->waiters.Add({Forever(), [ended] { ended.Resolve(); }});
  return ended;
}
