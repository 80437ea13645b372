/*
 * Keeps the running tweens in three lists, for the frame update, for steps of fixed length and for
 * the late update, and moves them on. The static functions reach these lists through one shared
 * component. A started tween is appended to the list of its update method, and each pass of
 * Advance() validates and steps it. Killing only flags a tween and notes its index; RemoveKilled()
 * takes it out at the end of a pass, so indices stay valid while callbacks run.
 */
#include "game/minigames/kit/tween/Tween.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "engine/objects/Log.h"
#include "engine/time/Clock.h"

namespace tilematch {

namespace {

constexpr float kFixedStep = 0.02f;
constexpr size_t kGrowth = 50;
// The order follows UpdateMethod, whose value is the index here and in `phases`.
constexpr const char* kPhaseNames[] = {"update", "fixed", "late"};

// A tween that passes itself to a callback in every step.
class StepTweenCase final : public TweenCase {
 public:
  explicit StepTweenCase(Callback<TweenCase&> step) : step(std::move(step)) {}
  bool Validate() override { return bool(step); }
  void Invoke(float) override { step(*this); }
  // Nothing is left to do, because DoValue() already passes the final value in the last Invoke().
  void DefaultComplete() override {}

 private:
  Callback<TweenCase&> step;
};

template <class V>
TweenPtr DoValue(V start, V result, float time, const Callback<V>& callback, const TweenTiming& timing) {
  const auto step = [=](TweenCase& tween) {
    // A completed tween passes `result` itself, so neither rounding nor an easing that doesn't end
    // at 1 shifts the final value.
    callback(tween.IsCompleted() ? result : Lerp(start, result, tween.Interpolate(tween.State())));
  };
  return std::make_shared<StepTweenCase>(Callback<TweenCase&>(callback.Life(), step))->Start(time, timing);
}

}  // namespace

void Tween::OnCreated() {
  if (!instance) instance = this;
}

void Tween::OnDestroyed() {
  for (const Phase& phase : phases) {
    // Others may still hold these pointers. KillActive() and CompleteActive() return false for
    // them from now on.
    for (const TweenPtr& tween : phase.tweens) tween->IsActive = false;
  }
}

void Tween::Initialise(int tweensUpdateCount, int tweensFixedUpdateCount, int tweensLateUpdateCount, bool systemLogs) {
  const int capacities[] = {tweensUpdateCount, tweensFixedUpdateCount, tweensLateUpdateCount};
  for (size_t i = 0; i < std::size(capacities); ++i) {
    instance->phases[i].capacity = capacities[i];
    instance->phases[i].tweens.reserve(capacities[i]);
  }
  instance->systemLogs = systemLogs;
}

void Tween::AddTween(const TweenPtr& tween, UpdateMethod updateMethod) {
  if (!instance) return;
  Phase& phase = instance->PhaseOf(updateMethod);
  // A full list grows by kGrowth, for example from 100 to 150. This also covers a start before
  // Initialise(), when the capacity is 0.
  if (phase.tweens.size() >= phase.capacity) {
    phase.tweens.reserve(phase.capacity += kGrowth);
    Log::Warning("[Tween]: The amount of the tweens (", kPhaseNames[size_t(updateMethod)],
                 ") was adjusted. Current size - ", phase.capacity,
                 ". Change the default amount to prevent performance leak!");
  }
  tween->IsActive = true;
  // This is the tween's index in the list. MarkForKilling() relies on it and RemoveKilled() renews
  // it.
  tween->ActiveID = int(phase.tweens.size());
  phase.tweens.push_back(tween);
  if (instance->activeTweenCaseCollection) instance->activeTweenCaseCollection->AddTween(tween);
}

// Keeps only the lowest index, since RemoveKilled() checks everything from there on: kills at 5, 2
// and 7 leave 2. A negative ActiveID means that the tween is in no list.
void Tween::MarkForKilling(const TweenPtr& tween) {
  if (!instance || tween->ActiveID < 0) return;
  std::optional<size_t>& lowest = instance->PhaseOf(tween->updateMethod).lowestKilled;
  lowest = std::min(lowest.value_or(tween->ActiveID), size_t(tween->ActiveID));
}

// `change` must leave the lists as they are, or the loop breaks. Kill() fits because it only sets
// marks.
void Tween::ForEach(std::optional<UpdateMethod> method, TweenPtr (TweenCase::*change)()) {
  if (!instance) return;
  for (const Phase& phase : instance->phases) {
    for (const TweenPtr& tween : phase.tweens) {
      if (!method || tween->updateMethod == *method) ((*tween).*change)();
    }
  }
}

// The delay is the duration of a tween that changes nothing. A delay in `timing` is added to it,
// so 2 seconds here and 1 there make about 3.
TweenPtr Tween::DelayedCall(float delay, SimpleCallback callback, const TweenTiming& timing) {
  return DoFloat(0, 0, delay, {Forever(), [] {}}, timing)->OnComplete(std::move(callback));
}

TweenPtr Tween::DoFloat(float start, float result, float time, Callback<float> callback, const TweenTiming& timing) {
  return DoValue(start, result, time, callback, timing);
}

TweenPtr Tween::DoColor(Color start, Color result, float time, Callback<Color> callback, const TweenTiming& timing) {
  return DoValue(start, result, time, callback, timing);
}

TweenPtr Tween::DoWaitForCondition(Callback<TweenCase&> callback, const TweenTiming& timing) {
  // Dividing a step by infinity gives 0, so the state doesn't grow and the tween can't finish by
  // itself.
  return std::make_shared<StepTweenCase>(std::move(callback))->Start(std::numeric_limits<float>::infinity(), timing);
}

TweenPtr Tween::NextFrame(SimpleCallback callback, int framesOffset, const TweenTiming& timing) {
  const UpdateMethod method = timing.updateMethod;
  // Advance() counts before it steps. At a count of 10, an offset of 1 gives 11, which the next
  // pass reaches. An offset of 0 waits for that pass too.
  const int64_t due = instance->PhaseOf(method).framesCount + framesOffset;
  const auto check = [=](TweenCase& tween) {
    if (instance->PhaseOf(method).framesCount >= due) tween.Complete();
  };
  return DoWaitForCondition({instance, check}, timing)->OnComplete(std::move(callback));
}

Running Tween::InvokeCoroutine(Routine routine) { return instance->RunAlways(std::move(routine)); }

std::shared_ptr<TweenCaseCollection> Tween::BeginTweenCaseCollection() {
  return instance->activeTweenCaseCollection = std::make_shared<TweenCaseCollection>();
}

void Tween::EndTweenCaseCollection() { instance->activeTweenCaseCollection.reset(); }

void Tween::OnUpdate() {
  // Time that is left over counts towards the next frame. A frame of 0.05 seconds makes two steps
  // and leaves about 0.01.
  for (fixedTimeOwed += Clock::Delta(); fixedTimeOwed >= kFixedStep; fixedTimeOwed -= kFixedStep) {
    Advance(UpdateMethod::FixedStep, kFixedStep, kFixedStep);
  }
  Advance(UpdateMethod::Frame, Clock::Delta(), Clock::UnscaledDelta());
}

void Tween::OnLateUpdate() { Advance(UpdateMethod::LateFrame, Clock::Delta(), Clock::UnscaledDelta()); }

void Tween::Advance(UpdateMethod method, float scaledStep, float realStep) {
  Phase& phase = PhaseOf(method);
  ++phase.framesCount;
  // Tweens that are added by a callback start with the next step.
  for (size_t i = 0, count = phase.tweens.size(); i < count && IsAlive(); ++i) {
    // This refers to the tween and not to its slot, because a callback may add tweens and make the
    // vector reallocate.
    TweenCase& tween = *phase.tweens[i];
    // Kill() clears IsActive, so the next line skips the tween and its completion callbacks don't
    // run.
    if (!tween.Validate()) tween.Kill();
    if (!tween.IsActive || tween.isPaused || (!tween.isUnscaled && Clock::Scale() == 0)) continue;
    tween.Step(tween.isUnscaled ? realStep : scaledStep);
  }
  RemoveKilled(phase);
}

void Tween::RemoveKilled(Phase& phase) const {
  if (!phase.lowestKilled) return;
  size_t kept = std::min(*std::exchange(phase.lowestKilled, {}), phase.tweens.size());
  // Survivors move forward in their order. If B is killed in A B C D, the swaps give A C B D, then
  // A C D B, and resize() drops B.
  for (size_t i = kept; i < phase.tweens.size(); ++i) {
    TweenCase& tween = *phase.tweens[i];
    tween.ActiveID = tween.isKilling ? -1 : int(kept);
    if (!tween.isKilling) std::swap(phase.tweens[kept++], phase.tweens[i]);
  }
  if (systemLogs) Log::Info("[Tween]: ", phase.tweens.size() - kept, " removed, ", kept, " running");
  phase.tweens.resize(kept);
}

}  // namespace tilematch
