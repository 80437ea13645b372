/*
 * Keeps the running tweens in one list and moves them forward once per AdvanceAll. Advance turns
 * clock time into the tween's own elapsed time, PlayTo takes off the delay and plays as many loops
 * as fit into it, and PlayLoop shows the value or plays the steps of a sequence. Steps are in the
 * same list, but get their time from their sequence. Hooks run game code in the middle of this and
 * may end the tween, so IsRunning is tested again after them. An ended tween stays in the list
 * until RetireEnded clears it after the pass.
 */
#include "engine/motion/TweenState.h"

#include <limits>

#include "engine/motion/TweenParts.h"
#include "engine/motion/Tweens.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/PerApp.h"
#include "engine/time/Clock.h"

namespace {

struct State {
  ~State() {
    for (const auto& tween : all) tween->Clear();
  }

  // In the order in which they were started. If two tweens change the same value, the one that was started later sets
  // it last, and wins.
  std::vector<std::shared_ptr<TweenState>> all;
  std::vector<std::shared_ptr<TweenState>> retiring;
};

PerApp<State> state;

// Removes the ended tweens. Clear runs destructors of the game, which may start new tweens, so it must wait until the
// list is complete again.
void RetireEnded() {
  State& tweens = *state;
  std::erase_if(tweens.all, [&](const std::shared_ptr<TweenState>& tween) {
    if (tween->HasEnded()) tweens.retiring.push_back(tween);
    return tween->HasEnded();
  });
  for (const auto& tween : tweens.retiring) tween->Clear();
  tweens.retiring.clear();
}

}  // namespace

Tween TweenState::Start(Handle owner, float seconds, std::optional<TweenMotion> motion, Handle alias) {
  const auto tween = std::make_shared<TweenState>();
  tween->duration = std::max(seconds, 0.0f);
  tween->ended = !tween->AttachTo(owner.Get());
  if (tween->ended) return Tween(tween);

  tween->owner = owner;
  tween->ownerUse = owner.UseNumber();
  tween->alias = alias;
  if (motion) tween->ease = Ease::OutQuad;
  tween->motion = std::move(motion);
  tween->RestartClock();
  state->all.push_back(tween);
  tween->ShowIfInstant();
  return Tween(tween);
}

bool TweenState::IsOf(Handle target) const {
  return target && (target == owner || target == alias || (alias && target == ObjectOf(alias)));
}

Tween TweenState::StartSequence(Handle owner) {
  const Tween tween = Start(owner, 0);
  tween.state->isSequence = true;
  return tween;
}

void TweenState::ForEach(const std::function<void(TweenState&)>& visit) {
  const auto& all = state->all;
  // Goes by index up to a count taken before, since `visit` may add tweens and so move the
  // vector's memory. The added ones wait for the next pass.
  for (size_t i = 0, count = all.size(); i < count; ++i) visit(*all[i]);
}

void TweenState::AdvanceAll() {
  ForEach([scaled = Clock::Now(), unscaled = Clock::Unscaled()](TweenState& tween) {
    if (!tween.sequence && !tween.ended) tween.Advance(tween.unscaled ? unscaled : scaled);
  });
  RetireEnded();
}

void TweenState::Advance(double clock) {
  // `lastClock` moves on even while paused, so the time of a pause is dropped. With a pace of 2,
  // 0.5 seconds on the clock add 1 to `elapsed`.
  const double passed = clock - std::exchange(lastClock, clock);
  if (paused) return;
  elapsed += passed * pace;
  PlayTo(elapsed);
}

void TweenState::CatchUp() {
  const double since = lastClock;
  RestartClock();
  if (!paused) elapsed += (lastClock - since) * pace;
}

void TweenState::RestartClock() { lastClock = unscaled ? Clock::Unscaled() : Clock::Now(); }

bool TweenState::IsUnsettled() const {
  if (!motion || !IsRunning()) return false;
  for (const TweenState* tween = this;; tween = tween->sequence) {
    if (tween->loops < 0) return false;
    if (!tween->sequence) return !tween->paused && (tween->unscaled || Clock::Scale() > 0);
  }
}

void TweenState::AddHook(Moment moment, Tween::Action call) {
  // Kill is also raised after the owner has ended, so that hook is not bound to the owner.
  if (call) hooks.push_back({moment, {moment == Moment::Kill ? Owner(Forever()) : Owner(owner), std::move(call)}});
}

void TweenState::Raise(Moment moment) {
  for (const Hook& hook : hooks) {
    if (hook.moment == moment) hook.call();
  }
}

void TweenState::ShowIfInstant() {
  if (!motion || !IsRunning() || begun || sequence || duration > 0 || delay > 0 || speed > 0) return;
  ReadStart();
  ShowMotion(0, 0);
  shownInstantly = true;
}

void TweenState::TakeBack() {
  if (!std::exchange(shownInstantly, false) || begun || !IsRunning()) return;
  hasReadStart = false;
  motion->TakeBack();
}

void TweenState::From(std::optional<TweenValue> start) {
  // Take the value back first, or From would read the tween's own result. If the value was 2 and
  // an instant tween has set it to 5, From without a start must find 2, to go from 5 to 2.
  TakeBack();
  if (motion && IsRunning()) motion->From(start);
  ShowIfInstant();
}

void TweenState::SetLoops(int count) {
  if (!completing) loops = count == 0 ? 1 : count;
}

void TweenState::ReadStart() {
  hasReadStart = true;
  if (!motion) return;
  if (!Fault::Guard("a tween", "start value", [&] { motion->ReadStart(); })) return End();
  if (speed > 0) duration = motion->Distance() / speed;
}

void TweenState::PlayTo(double time) {
  if (time + Clock::kTolerance < delay || !IsRunning()) return;
  if (!std::exchange(begun, true)) {
    // Comes before ReadStart, so that a value which the hook sets can still become the start.
    Raise(Moment::Start);
    if (!hasReadStart && IsRunning()) ReadStart();
  }
  while (IsRunning() && PlayLoop(time - delay - loopsDone * duration)) continue;
}

// Plays the present loop up to `time`. Returns true if there is more to play in this frame, for example the next loop.
bool TweenState::PlayLoop(double time) {
  const bool loopEnds = time + Clock::kTolerance >= duration;
  const double shown = loopEnds ? duration : std::max(time, 0.0);
  const int known = revision;
  if (isSequence) {
    PlaySteps(shown);
  } else if (motion && !std::exchange(shownInstantly, false)) {
    ShowMotion(loopsDone, shown);
  }
  // A callback has added a step or an interval, so the duration may have grown. Play the same loop
  // again with the new duration before any loop is counted as done.
  if (revision != known) return true;
  if (IsRunning()) Raise(Moment::Update);
  if (!loopEnds || !IsRunning()) return false;

  ++loopsDone;
  betweenLoops = true;
  Raise(Moment::Step);
  betweenLoops = false;
  if (IsRunning() && loops > 0 && loopsDone >= loops) Finish();
  // An endless tween without duration plays one loop per frame. Otherwise PlayTo would never
  // return.
  return duration > 0 || loops > 0;
}

float TweenState::Shaped(double time) const {
  const float share = duration > 0 ? float(time / duration) : 1;
  if (!curve.IsEmpty()) return curve.At(Lerp(curve.StartTime(), curve.EndTime(), share));
  return Eased(ease, share, strength, period);
}

void TweenState::ShowMotion(int loopIndex, double time) {
  const bool back = IsBackwards(loopIndex);
  const float share = back && duration <= 0 ? 0 : Shaped(back ? duration - time : time);
  if (!Fault::Guard("a tween", "value", [&] { motion->Show(share, loop == Loop::Add ? loopIndex : 0); })) End();
}

void TweenState::Complete() {
  if (!IsRunning() || std::exchange(completing, true)) return;
  // An endless tween stops after the present loop: with 3 loops done, -1 becomes 4. In a Step hook
  // the present loop is already counted, so none is added.
  loops = std::max(loops, betweenLoops ? loopsDone : loopsDone + 1);
  if (loopsDone >= loops) return Finish();
  PlayTo(std::numeric_limits<double>::infinity());
}

void TweenState::Finish() {
  finished = true;
  Raise(Moment::Complete);
  sequence ? waiters.Release() : End();
}

void TweenState::End() {
  // The flag is set before the hooks run, so a Kill hook that ends this tween again returns here.
  if (std::exchange(ended, true)) return;
  Detach();
  for (const Step& step : steps) step.tween->End();
  Raise(Moment::Kill);
  waiters.Release();
}

void TweenState::Clear() {
  ended = true;
  Detach();
  sequence = nullptr;
  motion.reset();
  hooks.clear();
  steps.clear();
}

// Endless loops count as one. A delay of 1 and a duration of 2 give 7 for 3 loops, and 3 for
// endless ones.
double TweenState::Length() const { return delay + duration * std::max(loops, 1); }

void Tweens::Advance() { TweenState::AdvanceAll(); }

std::vector<std::string> Tweens::Unsettled() {
  std::vector<std::string> names;
  TweenState::ForEach([&](const TweenState& tween) {
    if (tween.IsUnsettled()) names.push_back(NameOf(tween.GetOwner().Get()));
  });
  return names;
}
