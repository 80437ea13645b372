#pragma once

#include <list>
#include <memory>
#include <optional>
#include <vector>

#include "engine/draw/Curve.h"
#include "engine/motion/Tween.h"
#include "engine/motion/TweenMotion.h"

// The state behind a Tween: a motion, a sequence of others, or time alone. Private to this folder.
// One that has ended keeps its memory and its callbacks until the end of the tweens' pass, so any callback may end any
// tween; whoever has called game code asks IsRunning again.
class Tweening final : public Dependent {
 public:
  using Moment = Tween::Moment;

  // The tween ends with `owner`; KillAll also finds it by `alias`. Without a living owner it has ended already.
  static Tween Start(Handle owner, float seconds, std::optional<TweenMotion> motion = {}, Handle alias = {});
  static Tween StartSequence(Handle owner);
  // Visits the tweens that are there at the call; `visit` may start and end any.
  static void ForEach(const std::function<void(Tweening&)>& visit);
  static void AdvanceAll();

  bool IsRunning() const { return !ended && !finished && owner && owner.UseNumber() == ownerUse; }
  bool HasEnded() const { return ended; }
  bool IsOf(Handle target) const { return target && (target == owner || target == alias); }
  // Whether it changes a value now, and is going to end by itself.
  bool IsUnsettled() const;
  Handle GetOwner() const { return owner; }
  double Duration() const { return duration; }
  int LoopsDone() const { return loopsDone; }

  void AddHook(Moment moment, Tween::Action call);
  void Complete();
  void End();
  // Lets go of all that it holds, without a call.
  void Clear();

  // Brackets a change of what an instant tween has set already.
  void TakeBack();
  void ShowIfInstant();
  // Comes before a change of the clock, the pace or the pause, and after it.
  void CatchUp();
  void RestartClock();
  void SetLoops(int count);
  void From(std::optional<TweenValue> start);

  // For sequences. False, and a fault, for any other tween.
  bool ExpectSequence() const;
  // Gives the time at which the step ends.
  double Insert(double at, const Tween& step);
  void Append(const Tween& step);
  void AppendInterval(double seconds);
  void Prepend(double seconds, const Tween& step);
  double LastAppendedAt() const { return lastAppendedAt; }

  std::optional<TweenMotion> motion;
  Ease ease = Ease::Linear;
  float strength = 0;
  float period = 0;
  Curve curve;
  double delay = 0;
  float speed = 0;
  float pace = 1;
  Loop loop = Loop::Restart;
  bool unscaled = false;
  bool paused = false;
  Waiters waiters;

 private:
  struct Hook {
    Moment moment;
    Callback<> call;
  };
  struct Step {
    double start;
    std::shared_ptr<Tweening> tween;
  };

  void OnOwnerEnded(Ending) override { End(); }
  void Advance(double clock);
  void Aim();
  void PlayTo(double time);
  bool PlayLoop(double time);
  void Finish();
  void Raise(Moment moment);
  float Shaped(double time) const;
  bool IsBackwards(int loopIndex) const { return loop == Loop::YoYo && loopIndex % 2 == 1; }
  void ShowMotion(int loopIndex, double time);
  double Length() const;

  bool Adopt(Tweening& step);
  void PlaySteps(double time);
  void BeginStepsAgain();
  void Rewind(bool aimsAgain);
  void Pose(double time);
  void PoseSteps(double time);

  Handle owner;
  uint32_t ownerUse = 0;
  Handle alias;
  // A list, since a hook may add another while it runs.
  std::list<Hook> hooks;

  double duration = 0;
  int loops = 1;
  int loopsDone = 0;
  double elapsed = 0;
  double lastClock = 0;
  bool aimed = false;
  bool begun = false;
  bool shownInstantly = false;
  bool betweenLoops = false;
  bool completing = false;
  // A step of a sequence that is finished has not ended: the sequence may loop.
  bool finished = false;
  bool ended = false;

  bool isSequence = false;
  Tweening* sequence = nullptr;
  // In the order of their starts.
  std::vector<Step> steps;
  int revision = 0;
  int shownLoop = 0;
  double position = 0;
  double lastAppendedAt = 0;
};
