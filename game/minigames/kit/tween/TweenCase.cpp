/*
 * Holds the life of a single tween and of a group of tweens. Start() stores the timing and
 * registers the tween; after that, Step() waits for the delay, raises the state from 0 to 1,
 * applies the value and finally runs the callbacks. Complete() and Kill() mostly set flags that
 * the next pass acts on. The setters return shared_from_this(), so a tween must be owned by a
 * shared_ptr before they are called.
 */
#include "game/minigames/kit/tween/TweenCase.h"

#include <algorithm>
#include <utility>

#include "engine/draw/Curve.h"
#include "engine/objects/Log.h"
#include "game/minigames/kit/tween/Tween.h"

namespace tilematch {

TweenPtr TweenCase::StartTween() {
  state = 0;
  Tween::AddTween(shared_from_this(), updateMethod);
  return shared_from_this();
}

TweenPtr TweenCase::Start(float time, const TweenTiming& timing) {
  // The update method has to be set before StartTween(), which picks the list by it.
  SetDuration(time)->SetDelay(timing.delay)->SetUnscaledMode(timing.unscaledTime)->SetUpdateMethod(timing.updateMethod);
  return StartTween();
}

TweenPtr TweenCase::SetDelay(float seconds) {
  delay = seconds;
  currentDelay = 0;
  return shared_from_this();
}

TweenPtr TweenCase::SetDuration(float seconds) {
  // The state is a share and not a time, so a new duration changes the pace of a running tween but
  // not its progress.
  duration = seconds;
  return shared_from_this();
}

TweenPtr TweenCase::SetUnscaledMode(bool unscaled) {
  isUnscaled = unscaled;
  return shared_from_this();
}

TweenPtr TweenCase::SetUpdateMethod(UpdateMethod method) {
  // MarkForKilling() finds the list through updateMethod, so it must not change while the tween is
  // in one.
  if (!IsActive) updateMethod = method;
  return shared_from_this();
}

TweenPtr TweenCase::SetCurveEasing(const Curve& curve) {
  return SetCustomEasing([curve](float p) { return curve.At(p); });
}

TweenPtr TweenCase::SetCustomEasing(Ease::IEasingFunction function) {
  easeFunction = std::move(function);
  return shared_from_this();
}

TweenPtr TweenCase::OnComplete(SimpleCallback callback) {
  tweenCompleted.push_back(std::move(callback));
  return shared_from_this();
}

TweenPtr TweenCase::Kill() {
  if (!std::exchange(isKilling, true)) {
    IsActive = false;
    Tween::MarkForKilling(shared_from_this());
  }
  return shared_from_this();
}

TweenPtr TweenCase::Complete() {
  // A paused tween isn't stepped, so it could not finish without this.
  isPaused = false;
  state = 1;
  isCompleted = true;
  return shared_from_this();
}

TweenPtr TweenCase::Pause() {
  isPaused = true;
  return shared_from_this();
}

TweenPtr TweenCase::Resume() {
  isPaused = false;
  return shared_from_this();
}

void TweenCase::Reset() {
  state = 0;
  isCompleted = false;
}

void TweenCase::Step(float deltaTime) {
  // Time beyond the delay is not carried over. With a delay of 0.05 and steps of 0.02, three steps
  // wait and the fourth begins the change.
  if (!isCompleted && currentDelay < delay) {
    currentDelay += deltaTime;
    return;
  }
  // A step of 0.5 with a duration of 2 adds 0.25. A duration of 0 finishes at once.
  state = duration > 0 ? std::min(state + deltaTime / duration, 1.0f) : 1;
  if (state >= 1) isCompleted = true;
  Invoke(deltaTime);
  // Invoke() may itself have called Complete(), which finishes in this same step, or Kill(), which
  // skips the callbacks.
  if (!isCompleted || !IsActive) return;
  DefaultComplete();
  // The list is taken out first, so a callback can call OnComplete() without disturbing the loop.
  for (const SimpleCallback& callback : std::exchange(tweenCompleted, {})) callback();
  Kill();
}

void TweenCaseCollection::AddTween(const TweenPtr& tween) {
  tweenCases.push_back(tween->OnComplete({this, &TweenCaseCollection::OnTweenCaseComplete}));
}

// An empty collection counts as complete.
bool TweenCaseCollection::IsComplete() const { return std::ranges::all_of(tweenCases, &TweenCase::IsCompleted); }

void TweenCaseCollection::Complete() {
  for (const TweenPtr& tween : tweenCases) tween->Complete();
}

void TweenCaseCollection::Kill() {
  // This isn't an error. The player may leave the game while icons are still flying.
  Log::Info("TweenCaseCollection Is It here");
  KillActive(tweenCases);
}

void TweenCaseCollection::OnTweenCaseComplete() {
  // Killed tweens don't report here, so the callbacks run only if every tween completes.
  if (++completedTweensCount != tweenCases.size()) return;
  for (const SimpleCallback& callback : std::vector(tweensCompleted)) callback();
}

bool KillActive(const TweenPtr& tween) { return tween && tween->IsActive && tween->Kill(); }

bool KillActive(const std::vector<TweenPtr>& tweens) {
  bool killed = false;
  // Unlike ||, the |= still calls KillActive() after the first success.
  for (const TweenPtr& tween : tweens) killed |= KillActive(tween);
  return killed;
}

bool KillActive(TweenCaseCollection& collection) {
  if (collection.IsComplete()) return false;
  collection.Kill();
  return true;
}

bool CompleteActive(const TweenPtr& tween) { return tween && tween->IsActive && tween->Complete(); }

}  // namespace tilematch
