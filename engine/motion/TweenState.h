#pragma once

#include <list>
#include <memory>
#include <optional>
#include <vector>

#include "engine/draw/Curve.h"
#include "engine/motion/Tween.h"
#include "engine/motion/TweenMotion.h"

// What a Tween handle stands for: a motion, a sequence of other tweens, or only a delay. Private to this folder.
// A callback may end any tween. So a tween that has ended keeps its memory and its callbacks until all tweens have
// advanced in this frame. After each call to the game's code, check IsRunning again.
class TweenState final : public Dependent {
 public:
  using Moment = Tween::Moment;

  // Starts a tween that ends with `owner`. If the owner is already gone, the tween has ended at once. KillAll finds the
  // tween by `owner`, by `alias`, and by the object of `alias`.
  static Tween Start(Handle owner, float seconds, std::optional<TweenMotion> motion = {}, Handle alias = {});
  static Tween StartSequence(Handle owner);
  // Calls `visit` for all tweens that exist now. `visit` may start and end tweens.
  static void ForEach(const std::function<void(TweenState&)>& visit);
  static void AdvanceAll();

  bool IsRunning() const { return !ended && !finished && owner && owner.UseNumber() == ownerUse; }
  bool HasEnded() const { return ended; }
  bool IsOf(Handle target) const;
  // True if the tween is changing a value, and will end by itself.
  bool IsUnsettled() const;
  Handle GetOwner() const { return owner; }
  double Duration() const { return duration; }
  int LoopsDone() const { return loopsDone; }

  void AddHook(Moment moment, Tween::Action call);
  void Complete();
  void End();
  // Releases everything that the tween holds, without running callbacks.
  void Clear();

  // A tween without duration sets its value at once. Call TakeBack before you change such a tween, which restores the
  // old value, and ShowIfInstant afterwards, which sets the new one.
  void TakeBack();
  void ShowIfInstant();
  // Call CatchUp before you change `unscaled`, `pace` or `paused`, so that the time until now counts as before. Call
  // RestartClock after you have changed `unscaled`.
  void CatchUp();
  void RestartClock();
  void SetLoops(int count);
  void From(std::optional<TweenValue> start);

  // Returns true if this is a sequence. Otherwise reports a fault.
  bool ExpectSequence() const;
  // Adds a step that starts at this time. Returns the time at which the step ends.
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
    std::shared_ptr<TweenState> tween;
  };

  void OnOwnerEnded(Ending) override { End(); }
  void Advance(double clock);
  void ReadStart();
  void PlayTo(double time);
  bool PlayLoop(double time);
  void Finish();
  void Raise(Moment moment);
  float Shaped(double time) const;
  bool IsBackwards(int loopIndex) const { return loop == Loop::YoYo && loopIndex % 2 == 1; }
  void ShowMotion(int loopIndex, double time);
  double Length() const;

  bool Adopt(TweenState& step);
  void PlaySteps(double time);
  void BeginStepsAgain();
  void Rewind(bool aimsAgain);
  void Pose(double time);
  void PoseSteps(double time);

  Handle owner;
  uint32_t ownerUse = 0;
  Handle alias;
  // A list, because a callback may add another one while it runs.
  std::list<Hook> hooks;

  double duration = 0;
  int loops = 1;
  int loopsDone = 0;
  double elapsed = 0;
  double lastClock = 0;
  bool hasReadStart = false;
  bool begun = false;
  bool shownInstantly = false;
  bool betweenLoops = false;
  bool completing = false;
  // True when all loops are done. A step of a sequence can be finished without having ended, because the sequence may
  // loop and play it again.
  bool finished = false;
  bool ended = false;

  bool isSequence = false;
  TweenState* sequence = nullptr;
  // Sorted by start.
  std::vector<Step> steps;
  int revision = 0;
  int shownLoop = 0;
  double position = 0;
  double lastAppendedAt = 0;
};
