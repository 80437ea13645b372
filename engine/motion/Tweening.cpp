/*
 * Starts tweens, plays them by the clock and removes them when they have ended. AdvanceAll reads
 * both clocks once, so that the tweens of a frame agree on the time, and skips those that belong
 * to a sequence. From there, time passes through Advance, PlayTo and PlayLoop, and Shaped turns it
 * into the share of the way that the motion shows. Finish and End close a tween, but its motion
 * and hooks stay until Clear, because they may still be in use further up the call stack.
 */
#include "engine/motion/Tweening.h"

#include <limits>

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
  std::vector<std::shared_ptr<Tweening>> all;
  // Keeps the ended tweens alive after they leave `all`, until Clear has run on them.
  std::vector<std::shared_ptr<Tweening>> retiring;
};

PerApp<State> state;

// Removes the ended tweens. Clear runs destructors of the game, which may start new tweens, so it must wait until the
// list is complete again.
void RetireEnded() {
  State& tweens = *state;
  std::erase_if(tweens.all, [&](const std::shared_ptr<Tweening>& tween) {
    if (tween->HasEnded()) tweens.retiring.push_back(tween);
    return tween->HasEnded();
  });
  for (const auto& tween : tweens.retiring) tween->Clear();
  tweens.retiring.clear();
}

}  // namespace

Tween Tweening::Start(Handle owner, float seconds, std::optional<TweenMotion> motion, Handle alias) {
  const auto tween = std::make_shared<Tweening>();
  tween->duration = std::max(seconds, 0.0f);
  tween->ended = !tween->AttachTo(owner.Get());
  // Without an owner the caller still gets a tween, but it has ended and isn't in the list.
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

Tween Tweening::StartSequence(Handle owner) {
  const Tween tween = Start(owner, 0);
  tween.state->isSequence = true;
  return tween;
}

void Tweening::ForEach(const std::function<void(Tweening&)>& visit) {
  const auto& all = state->all;
  for (size_t i = 0, count = all.size(); i < count; ++i) visit(*all[i]);
}

void Tweening::AdvanceAll() {
  ForEach([scaled = Clock::Now(), unscaled = Clock::Unscaled()](Tweening& tween) {
    if (!tween.sequence && !tween.ended) tween.Advance(tween.unscaled ? unscaled : scaled);
  });
  RetireEnded();
}

void Tweening::Advance(double clock) {
  const double passed = clock - std::exchange(lastClock, clock);
  if (paused) return;
  elapsed += passed * pace;
  PlayTo(elapsed);
}

// Counts the time since the last advance with the old settings. If that was at 3.0 and the clock
// now says 3.5, a pace of 2 adds 1 to `elapsed`.
void Tweening::CatchUp() {
  const double since = lastClock;
  RestartClock();
  if (!paused) elapsed += (lastClock - since) * pace;
}

void Tweening::RestartClock() { lastClock = unscaled ? Clock::Unscaled() : Clock::Now(); }

bool Tweening::IsUnsettled() const {
  if (!motion || !IsRunning()) return false;
  // A step gets its time from the outermost sequence, so the pause and the clock of that one
  // decide. An endless loop on any level means that the tween won't settle by itself.
  for (const Tweening* tween = this;; tween = tween->sequence) {
    if (tween->loops < 0) return false;
    if (!tween->sequence) return !tween->paused && (tween->unscaled || Clock::Scale() > 0);
  }
}

void Tweening::AddHook(Moment moment, Tween::Action call) {
  if (call) hooks.push_back({moment, {moment == Moment::Kill ? Owner(Forever()) : Owner(owner), std::move(call)}});
}

void Tweening::Raise(Moment moment) {
  for (const Hook& hook : hooks) {
    if (hook.moment == moment) hook.call();
  }
}

void Tweening::ShowIfInstant() {
  // With a speed, the duration isn't known until Aim has measured the distance, so such a tween
  // isn't instant.
  if (!motion || !IsRunning() || begun || sequence || duration > 0 || delay > 0 || speed > 0) return;
  Aim();
  ShowMotion(0, 0);
  shownInstantly = true;
}

void Tweening::TakeBack() {
  if (!std::exchange(shownInstantly, false) || begun || !IsRunning()) return;
  aimed = false;
  motion->TakeBack();
}

void Tweening::From(std::optional<TweenValue> start) {
  TakeBack();
  if (motion && IsRunning()) motion->From(start);
  ShowIfInstant();
}

void Tweening::SetLoops(int count) {
  // While Complete runs, an endless count would keep its PlayTo from returning.
  if (!completing) loops = count == 0 ? 1 : count;
}

void Tweening::Aim() {
  aimed = true;
  if (!motion) return;
  if (!Fault::Guard("a tween", "start value", [&] { motion->Aim(); })) return End();
  if (speed > 0) duration = motion->Distance() / speed;
}

// One long frame can play several loops. With a delay of 1, a duration of 2 and endless loops,
// time 6 leaves 5 for the first loop, 3 for the second and 1 for the third, where it stops.
void Tweening::PlayTo(double time) {
  if (time + Clock::kTolerance < delay || !IsRunning()) return;
  if (!std::exchange(begun, true)) {
    Raise(Moment::Start);
    if (!aimed && IsRunning()) Aim();
  }
  while (IsRunning() && PlayLoop(time - delay - loopsDone * duration)) continue;
}

// Plays the present loop up to `time`. Returns true if there is more to play in this frame, for example the next loop.
bool Tweening::PlayLoop(double time) {
  const bool loopEnds = time + Clock::kTolerance >= duration;
  const double shown = loopEnds ? duration : std::max(time, 0.0);
  const int known = revision;
  if (isSequence) {
    PlaySteps(shown);
  } else if (motion && !std::exchange(shownInstantly, false)) {
    ShowMotion(loopsDone, shown);
  }
  if (revision != known) return true;
  if (IsRunning()) Raise(Moment::Update);
  if (!loopEnds || !IsRunning()) return false;

  ++loopsDone;
  betweenLoops = true;
  Raise(Moment::Step);
  betweenLoops = false;
  if (IsRunning() && loops > 0 && loopsDone >= loops) Finish();
  return duration > 0 || loops > 0;
}

float Tweening::Shaped(double time) const {
  const float share = duration > 0 ? float(time / duration) : 1;
  if (!curve.IsEmpty()) return curve.At(Lerp(curve.StartTime(), curve.EndTime(), share));
  return Eased(ease, share, strength, period);
}

void Tweening::ShowMotion(int loopIndex, double time) {
  const bool back = IsBackwards(loopIndex);
  // Without a duration Shaped takes the share as 1, but a loop that goes back has to end at the
  // start, so it gets 0.
  const float share = back && duration <= 0 ? 0 : Shaped(back ? duration - time : time);
  if (!Fault::Guard("a tween", "value", [&] { motion->Show(share, loop == Loop::Add ? loopIndex : 0); })) End();
}

void Tweening::Complete() {
  if (!IsRunning() || std::exchange(completing, true)) return;
  loops = std::max(loops, betweenLoops ? loopsDone : loopsDone + 1);
  if (loopsDone >= loops) return Finish();
  PlayTo(std::numeric_limits<double>::infinity());
}

void Tweening::Finish() {
  finished = true;
  Raise(Moment::Complete);
  // A finished step must not end, as its sequence may play it again. Its waiters are released now
  // and not at that later end.
  sequence ? waiters.Release() : End();
}

void Tweening::End() {
  if (std::exchange(ended, true)) return;
  Detach();
  for (const Step& step : steps) step.tween->End();
  Raise(Moment::Kill);
  waiters.Release();
}

void Tweening::Clear() {
  // Set first, because releasing the members can run destructors of the game, which must find the
  // tween ended. Kill hooks are dropped here without a call.
  ended = true;
  Detach();
  sequence = nullptr;
  motion.reset();
  hooks.clear();
  steps.clear();
}

double Tweening::Length() const { return delay + duration * std::max(loops, 1); }

void Tweens::Advance() { Tweening::AdvanceAll(); }

std::vector<std::string> Tweens::Unsettled() {
  std::vector<std::string> names;
  Tweening::ForEach([&](const Tweening& tween) {
    if (tween.IsUnsettled()) names.push_back(NameOf(tween.GetOwner().Get()));
  });
  return names;
}
