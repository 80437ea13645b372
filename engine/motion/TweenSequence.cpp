// The functions of TweenState for sequences and their steps.

#include "engine/motion/TweenState.h"
#include "engine/time/Clock.h"

bool TweenState::ExpectSequence() const {
  if (!isSequence) Fault::Report("only a Tween::Sequence takes steps");
  return isSequence;
}

bool TweenState::Adopt(TweenState& step) {
  bool isFree = !step.sequence;
  for (const TweenState* outer = this; outer; outer = outer->sequence) isFree = isFree && outer != &step;
  if (!isFree) {
    Fault::Report("a tween can be a step of one sequence only, and never of itself");
    return false;
  }
  if (step.ended) return true;
  step.TakeBack();
  step.sequence = this;
  if (step.speed > 0 && !step.hasReadStart) {
    // With SetSpeed, a step's length depends on the distance. The sequence needs this length now, so calculate it from
    // the present value. The step reads its start value again when it begins.
    step.ReadStart();
    step.speed = 0;
    step.hasReadStart = false;
  }
  return true;
}

double TweenState::Insert(double at, const Tween& step) {
  at = std::max(at, 0.0);
  if (!step.state || !Adopt(*step.state)) return at;
  const double end = at + step.state->Length();
  steps.insert(std::ranges::upper_bound(steps, at, {}, &Step::start), {at, step.state});
  duration = std::max(duration, end);
  ++revision;
  return end;
}

void TweenState::Append(const Tween& step) {
  lastAppendedAt = duration;
  Insert(duration, step);
}

void TweenState::AppendInterval(double seconds) {
  lastAppendedAt = duration;
  duration += std::max(seconds, 0.0);
  ++revision;
}

void TweenState::Prepend(double seconds, const Tween& step) {
  std::vector<Step> later = std::exchange(steps, {});
  const double length = duration;
  const double shift = std::max(seconds, Insert(0, step));
  for (Step& moved : later) steps.push_back({moved.start + shift, std::move(moved.tween)});
  duration = length + shift;
  lastAppendedAt += shift;
  ++revision;
}

void TweenState::PlaySteps(double time) {
  const bool back = IsBackwards(loopsDone);
  if (std::exchange(shownLoop, loopsDone) != loopsDone && !back) BeginStepsAgain();
  if (back) return PoseSteps(Shaped(duration - time) * duration);

  const bool isEven = ease == Ease::Linear && curve.IsEmpty();
  position = std::max(position, isEven || time >= duration ? time : std::min(Shaped(time) * duration, duration));
  for (size_t i = 0; i < steps.size() && IsRunning() && steps[i].start <= position + Clock::kTolerance; ++i) {
    steps[i].tween->PlayTo(position - steps[i].start);
  }
}

void TweenState::BeginStepsAgain() {
  if (loop != Loop::Add) PoseSteps(0);
  position = 0;
  for (const Step& step : steps) step.tween->Rewind(loop == Loop::Add);
}

void TweenState::Rewind(bool aimsAgain) {
  loopsDone = shownLoop = 0;
  position = 0;
  finished = completing = begun = false;
  hasReadStart = hasReadStart && !aimsAgain;
  for (const Step& step : steps) step.tween->Rewind(aimsAgain);
}

// Sets the values that the tween has at this time, without running any callbacks.
void TweenState::Pose(double time) {
  if (ended || !hasReadStart || !owner) return;
  const double local = std::max(time - delay, 0.0);
  if (duration <= 0) {
    if (motion && local <= 0) Fault::Guard("a tween", "value", [&] { motion->Show(0); });
    return PoseSteps(0);
  }
  const int loopIndex = loops < 0 ? int(local / duration) : std::min(int(local / duration), loops - 1);
  const double within = std::min(local - loopIndex * duration, duration);
  if (motion) ShowMotion(loopIndex, within);
  PoseSteps(Shaped(IsBackwards(loopIndex) ? duration - within : within) * duration);
}

// When a sequence goes back, the last step is set first. If two steps change the same value, that of the earlier step
// then holds.
void TweenState::PoseSteps(double time) {
  const bool back = time <= position;
  const double low = std::min(time, position) - Clock::kTolerance;
  const double high = std::max(time, position) + Clock::kTolerance;
  position = time;
  for (size_t i = 0; i < steps.size(); ++i) {
    const Step step = steps[back ? steps.size() - 1 - i : i];
    if (step.start <= high && step.start + step.tween->Length() >= low) step.tween->Pose(time - step.start);
  }
}
