#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string_view>

#include "engine/math/Color.h"
#include "engine/math/Vec.h"
#include "engine/time/Ease.h"
#include "engine/time/Wait.h"

class Curve;
class Spline;
class Tweening;
template <class T>
class Promise;

// What a tween changes or belongs to: an object, a component or a service, as a reference, pointer, Ref or Lease.
class TweenTarget : public Owner {
 public:
  using Owner::Owner;
  TweenTarget(const Owner& owner) : Owner(owner) {}
  TweenTarget(const Tracked& target) : Owner(&target) {}
  template <class T>
  TweenTarget(const Lease<T>& target) : Owner(target.Get()) {}
};

// Up to four numbers that move together. One number stands for all of them.
struct TweenValue {
  TweenValue(float all = 0) : xyz(Vec3::All(all)), w(all) {}
  TweenValue(Vec2 value) : xyz(value) {}
  TweenValue(Vec3 value, float w = 0) : xyz(value), w(w) {}
  TweenValue(Color value) : xyz(value.r, value.g, value.b), w(value.a) {}

  Vec3 xyz;
  float w = 0;
};

// Add goes on from where the last loop ended.
NAMED_ENUM(Loop, Restart, YoYo, Add);

// A handle to a change over time. Dropping it stops nothing; an empty one, like one on none, has ended.
//
//   Tween::Move(icon, target, 0.4f).SetEase(Ease::OutBack).SetDelay(0.1f).OnComplete([=] { burst->Play(); });
//   co_await Tween::Sequence(this).Append(a).Join(b).Interval(0.3f).Call([this] { Close(); });
//
// - The ease is OutQuad and time is scaled, unless said otherwise. Time counts from the clock at the call.
// - The start value is read when it begins to move, after its delay. Duration 0 sets the value inside the call.
// - Callbacks never come inside the starting call, but in the tweens' pass of a frame.
// - It belongs to its target, goes on while that is inactive, and ends with it or its use.
// - A target that is not the kind of thing to be changed stands for its object: Move(image), Fill(object).
class Tween {
 public:
  using Action = std::function<void()>;
  static constexpr int kEndless = -1;

  // Position: in the world, in the parent's space, and of a widget from its anchor.
  static Tween Move(TweenTarget target, Vec3 to, float seconds);
  static Tween MoveX(TweenTarget target, float to, float seconds);
  static Tween MoveY(TweenTarget target, float to, float seconds);
  static Tween MoveZ(TweenTarget target, float to, float seconds);
  static Tween MoveLocal(TweenTarget target, Vec3 to, float seconds);
  static Tween MoveLocalX(TweenTarget target, float to, float seconds);
  static Tween MoveLocalY(TweenTarget target, float to, float seconds);
  static Tween MoveLocalZ(TweenTarget target, float to, float seconds);
  static Tween MoveAnchored(TweenTarget target, Vec2 to, float seconds);
  static Tween MoveAnchoredX(TweenTarget target, float to, float seconds);
  static Tween MoveAnchoredY(TweenTarget target, float to, float seconds);
  // In `count` arcs, each `height` above the straight way.
  static Tween Jump(TweenTarget target, Vec3 to, float height, int count, float seconds);
  static Tween JumpLocal(TweenTarget target, Vec3 to, float height, int count, float seconds);
  static Tween JumpAnchored(TweenTarget target, Vec2 to, float height, int count, float seconds);
  // By distance, so Linear is an even speed. With `nose`, the direction in which the unturned object looks (0 right,
  // 90 up), it turns with the way.
  static Tween Along(TweenTarget target, Spline way, float seconds, std::optional<float> nose = {});
  static Tween AlongLocal(TweenTarget target, Spline way, float seconds, std::optional<float> nose = {});

  // Local scale and angles. Turn takes the shortest way; TurnBy may go past 360.
  static Tween Scale(TweenTarget target, float to, float seconds);
  static Tween Scale(TweenTarget target, Vec3 to, float seconds);
  static Tween ScaleX(TweenTarget target, float to, float seconds);
  static Tween ScaleY(TweenTarget target, float to, float seconds);
  static Tween Turn(TweenTarget target, float degrees, float seconds);
  static Tween Turn(TweenTarget target, Vec3 degrees, float seconds);
  static Tween TurnBy(TweenTarget target, float degrees, float seconds);
  static Tween TurnBy(TweenTarget target, Vec3 degrees, float seconds);

  // These end where they began, and their ease is Linear. `vibrato` counts swings in a second; `randomness` is how
  // many degrees a swing may miss the opposite of the last one; `elasticity` is how far a punch swings back.
  static Tween Shake(TweenTarget target, TweenValue strength, float seconds, int vibrato = 10, float randomness = 90,
                     bool fadesOut = true);
  static Tween ShakeScale(TweenTarget target, TweenValue strength, float seconds, int vibrato = 10,
                          float randomness = 90, bool fadesOut = true);
  static Tween ShakeAngle(TweenTarget target, float degrees, float seconds, int vibrato = 10, float randomness = 90,
                          bool fadesOut = true);
  static Tween Punch(TweenTarget target, Vec3 by, float seconds, int vibrato = 10, float elasticity = 1);
  static Tween PunchScale(TweenTarget target, TweenValue by, float seconds, int vibrato = 10, float elasticity = 1);
  static Tween PunchAngle(TweenTarget target, float degrees, float seconds, int vibrato = 10, float elasticity = 1);

  // The alpha of a Group or Drawable. Of an object: of its Group, else its Drawable, else of a Group that it gets.
  static Tween Fade(TweenTarget target, float to, float seconds);
  // Of a Drawable: its colour with the alpha, and a property of its look such as "grey" or "flash".
  static Tween Tint(TweenTarget target, Color to, float seconds);
  static Tween Look(TweenTarget target, std::string_view property, float to, float seconds);
  static Tween Look(TweenTarget target, std::string_view property, Color to, float seconds);
  // Of an Image.
  static Tween Fill(TweenTarget target, float to, float seconds);
  // Of a Rect.
  static Tween Size(TweenTarget target, Vec2 to, float seconds);
  static Tween Width(TweenTarget target, float to, float seconds);
  static Tween Height(TweenTarget target, float to, float seconds);
  static Tween Pivot(TweenTarget target, Vec2 to, float seconds);
  // The value of a Slider.
  static Tween Slide(TweenTarget target, float to, float seconds);
  // The position of a Scroll, from 0 to 1.
  static Tween ScrollTo(TweenTarget target, Vec2 to, float seconds);
  static Tween ScrollX(TweenTarget target, float to, float seconds);
  static Tween ScrollY(TweenTarget target, float to, float seconds);
  // Of an AudioSource.
  static Tween Volume(TweenTarget target, float to, float seconds);
  static Tween Pitch(TweenTarget target, float to, float seconds);
  // The size of a Camera.
  static Tween Zoom(TweenTarget target, float size, float seconds);

  static Tween Value(TweenTarget owner, float from, float to, float seconds, std::function<void(float)> show);
  static Tween Value(TweenTarget owner, Vec2 from, Vec2 to, float seconds, std::function<void(Vec2)> show);
  static Tween Value(TweenTarget owner, Vec3 from, Vec3 to, float seconds, std::function<void(Vec3)> show);
  static Tween Value(TweenTarget owner, Color from, Color to, float seconds, std::function<void(Color)> show);
  // Like Value, but asks for the start when it begins to move.
  static Tween Property(TweenTarget owner, std::function<float()> get, std::function<void(float)> set, float to,
                        float seconds);

  // Delayed and repeated calls; unscaled unless SetScaled. SetLoops limits the number of repeats.
  static Tween After(TweenTarget owner, float seconds, Action call);
  static Tween Every(TweenTarget owner, float seconds, Action call);
  template <class O, class R, class C>
  static Tween After(const O& owner, float seconds, R (C::*method)()) {
    return After(owner, seconds, Callback<>(owner, method));
  }
  template <class O, class R, class C>
  static Tween Every(const O& owner, float seconds, R (C::*method)()) {
    return Every(owner, seconds, Callback<>(owner, method));
  }

  // A sequence takes steps until it has ended; its own ease is Linear. A tween given to it no longer runs alone, but on
  // the sequence's clock: set it up first. An endless one counts as one loop long. YoYo calls nothing on the way back.
  static Tween Sequence(TweenTarget owner);
  Tween Append(const Tween& step) const;
  // Beside what was appended last.
  Tween Join(const Tween& step) const;
  Tween Insert(float at, const Tween& step) const;
  Tween Interval(float seconds) const;
  Tween Call(Action call) const;
  Tween Insert(float at, Action call) const;
  // Moves all steps back.
  Tween Prepend(float seconds) const;
  Tween Prepend(const Tween& step) const;

  // Ends the tweens that were started on or for this very target; of an object also those that change one of its
  // components, but not the components' own values, sequences and delayed calls.
  static void KillAll(TweenTarget target);
  static void CompleteAll(TweenTarget target);
  static bool IsAnyRunning(TweenTarget target);
  // All that belongs to the object, to those below it, and to their components.
  static void KillBelow(TweenTarget root);

  Tween() = default;

  // For `strength` and `period` see Eased. A curve is read from its first key to its last.
  Tween SetEase(Ease ease, float strength = 0, float period = 0) const;
  Tween SetEase(const Curve& curve) const;
  Tween SetDelay(float seconds) const;
  // 0 counts as 1. A count that has been passed already ends it with the present loop.
  Tween SetLoops(int count, Loop kind) const;
  Tween SetLoops(int count) const;
  Tween SetUnscaled(bool unscaled = true) const;
  Tween SetScaled() const { return SetUnscaled(false); }
  // The end is counted from the start value.
  Tween SetRelative() const;
  // In place of the duration.
  Tween SetSpeed(float unitsPerSecond) const;
  // 2 runs twice as fast, delay included.
  Tween SetPace(float factor) const;
  Tween SetPaused(bool paused = true) const;
  // Jumps to this start value now, before any delay. Without a value: from the given end to where it is now.
  Tween From(TweenValue start) const;
  Tween From() const;

  // Several of a kind all run. Without an owner they belong to the target; see Callback for the form with one.
  // After the delay.
  Tween OnStart(Action call) const { return On(Moment::Start, std::move(call)); }
  // In every frame in which it moves.
  Tween OnUpdate(Action call) const { return On(Moment::Update, std::move(call)); }
  // At the end of every loop.
  Tween OnStep(Action call) const { return On(Moment::Step, std::move(call)); }
  Tween OnComplete(Action call) const { return On(Moment::Complete, std::move(call)); }
  // Exactly once, however it ended, also with its target: name an owner if the call needs one to be alive.
  Tween OnKill(Action call) const { return On(Moment::Kill, std::move(call)); }
  template <class O, class F>
  Tween OnStep(const O& owner, F call) const {
    return OnStep(Callback<>(owner, std::move(call)));
  }
  template <class O, class F>
  Tween OnComplete(const O& owner, F call) const {
    return OnComplete(Callback<>(owner, std::move(call)));
  }
  template <class O, class F>
  Tween OnKill(const O& owner, F call) const {
    return OnKill(Callback<>(owner, std::move(call)));
  }

  // Stops where it is, without OnComplete.
  void Kill() const;
  // Jumps to the end, of an endless one to that of its loop. All calls on the way run inside this one.
  void Complete() const;

  // Also true while the tween is delayed or paused.
  bool IsRunning() const;
  bool IsPaused() const;
  int LoopsDone() const;
  // Of one loop, without the delay.
  float Duration() const;

  // Whoever awaits the tween, or its promise, goes on when it has ended, however it did.
  Wait operator co_await() const;
  Promise<void> ToPromise() const;

 private:
  friend class Tweening;
  enum class Moment { Start, Update, Step, Complete, Kill };

  explicit Tween(std::shared_ptr<Tweening> state) : state(std::move(state)) {}
  Tween On(Moment moment, Action call) const;
  template <class F>
  Tween Change(const F& change) const;

  std::shared_ptr<Tweening> state;
};
