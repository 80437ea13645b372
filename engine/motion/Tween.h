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
class TweenState;
template <class T>
class Promise;

// The object, component or service that a tween changes or belongs to. Pass a reference, a pointer, a Ref or a Lease.
class TweenTarget : public Owner {
 public:
  using Owner::Owner;
  TweenTarget(const Owner& owner) : Owner(owner) {}
  TweenTarget(const Tracked& target) : Owner(&target) {}
  template <class T>
  TweenTarget(const Lease<T>& target) : Owner(target.Get()) {}
};

// Up to four numbers that a tween changes together. A single float sets all four.
struct TweenValue {
  TweenValue(float all = 0) : xyz(Vec3::All(all)), w(all) {}
  TweenValue(Vec2 value) : xyz(value) {}
  TweenValue(Vec3 value, float w = 0) : xyz(value), w(w) {}
  TweenValue(Color value) : xyz(value.r, value.g, value.b), w(value.a) {}

  Vec3 xyz;
  float w = 0;
};

// What the next loop does. Restart begins at the start value again, YoYo goes back to it, and Add goes on from the end:
// first from 0 to 10, then from 10 to 20.
NAMED_ENUM(Loop, Restart, YoYo, Add);

// Changes a value over time, or calls functions later. The object is only a handle: the tween goes on if you drop it.
// An empty handle, and a tween on a null target, count as ended.
//
//   Tween::Move(icon, target, 0.4f).SetEase(Ease::OutBack).SetDelay(0.1f).OnComplete([=] { burst->Play(); });
//   co_await Tween::Sequence(this).Append(a).Join(b).Interval(0.3f).Call([this] { Close(); });
//
// - By default the ease is OutQuad, and the tween follows the time scale. Its time begins with the call.
// - The start value is read when the delay is over. If the duration is 0, the end value is set inside the call.
// - Callbacks run later, when App advances the tweens, and never inside the call that starts the tween.
// - A tween belongs to its target. It goes on while the target is inactive, and ends when the target is destroyed or
//   returned to its pool (GameObject::EndUse).
// - If the target doesn't have the value itself, its object or another component of that object is changed:
//   Move(image, ..) moves the image's object, and Fill(object, ..) fills the object's Image.
class Tween {
 public:
  using Action = std::function<void()>;
  static constexpr int kEndless = -1;

  // Move changes the position in the world, MoveLocal that relative to the parent, and MoveAnchored that of a widget
  // relative to its anchor.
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
  // Moves to `to` in `count` arcs, which rise `height` above the straight line.
  static Tween Jump(TweenTarget target, Vec3 to, float height, int count, float seconds);
  static Tween JumpLocal(TweenTarget target, Vec3 to, float height, int count, float seconds);
  static Tween JumpAnchored(TweenTarget target, Vec2 to, float height, int count, float seconds);
  // Moves along a spline. With Ease::Linear the speed is even. If `nose` is set, the object also turns in the direction
  // of its movement. `nose` is the direction in which the unturned object looks: 0 is right, 90 is up.
  static Tween Along(TweenTarget target, Spline way, float seconds, std::optional<float> nose = {});
  static Tween AlongLocal(TweenTarget target, Spline way, float seconds, std::optional<float> nose = {});

  // These change the scale and angles relative to the parent. Turn takes the shortest way to an angle. TurnBy adds to
  // the present angle, and may turn several times.
  static Tween Scale(TweenTarget target, float to, float seconds);
  static Tween Scale(TweenTarget target, Vec3 to, float seconds);
  static Tween ScaleX(TweenTarget target, float to, float seconds);
  static Tween ScaleY(TweenTarget target, float to, float seconds);
  static Tween Turn(TweenTarget target, float degrees, float seconds);
  static Tween Turn(TweenTarget target, Vec3 degrees, float seconds);
  static Tween TurnBy(TweenTarget target, float degrees, float seconds);
  static Tween TurnBy(TweenTarget target, Vec3 degrees, float seconds);

  // Shake swings the value in random directions, and Punch swings it along `by`. Both return to the start value, and
  // their ease is Linear.
  //   vibrato: swings in a second.
  //   randomness: by how many degrees a swing may differ from the exact opposite of the last one.
  //   elasticity: how far a punch swings back beyond the start, from 0 to 1.
  static Tween Shake(TweenTarget target, TweenValue strength, float seconds, int vibrato = 10, float randomness = 90,
                     bool fadesOut = true);
  static Tween ShakeScale(TweenTarget target, TweenValue strength, float seconds, int vibrato = 10,
                          float randomness = 90, bool fadesOut = true);
  static Tween ShakeAngle(TweenTarget target, float degrees, float seconds, int vibrato = 10, float randomness = 90,
                          bool fadesOut = true);
  static Tween Punch(TweenTarget target, Vec3 by, float seconds, int vibrato = 10, float elasticity = 1);
  static Tween PunchScale(TweenTarget target, TweenValue by, float seconds, int vibrato = 10, float elasticity = 1);
  static Tween PunchAngle(TweenTarget target, float degrees, float seconds, int vibrato = 10, float elasticity = 1);

  // Changes the alpha of a Group or Drawable. If the target is an object, uses its Group, or else its Drawable. If it
  // has neither, adds a Group.
  static Tween Fade(TweenTarget target, float to, float seconds);
  // These three change a Drawable. Tint changes its colour including the alpha, Look a property such as "grey" or
  // "flash".
  static Tween Tint(TweenTarget target, Color to, float seconds);
  static Tween Look(TweenTarget target, std::string_view property, float to, float seconds);
  static Tween Look(TweenTarget target, std::string_view property, Color to, float seconds);
  // Changes how much of an Image is shown, from 0 to 1.
  static Tween Fill(TweenTarget target, float to, float seconds);
  // These four change a Rect.
  static Tween Size(TweenTarget target, Vec2 to, float seconds);
  static Tween Width(TweenTarget target, float to, float seconds);
  static Tween Height(TweenTarget target, float to, float seconds);
  static Tween Pivot(TweenTarget target, Vec2 to, float seconds);
  // Changes the value of a Slider.
  static Tween Slide(TweenTarget target, float to, float seconds);
  // These three change the position of a Scroll, from 0 to 1.
  static Tween ScrollTo(TweenTarget target, Vec2 to, float seconds);
  static Tween ScrollX(TweenTarget target, float to, float seconds);
  static Tween ScrollY(TweenTarget target, float to, float seconds);
  // These two change an AudioSource.
  static Tween Volume(TweenTarget target, float to, float seconds);
  static Tween Pitch(TweenTarget target, float to, float seconds);
  // Changes the size of a Camera, which is half the height of its view.
  static Tween Zoom(TweenTarget target, float size, float seconds);

  static Tween Value(TweenTarget owner, float from, float to, float seconds, std::function<void(float)> show);
  static Tween Value(TweenTarget owner, Vec2 from, Vec2 to, float seconds, std::function<void(Vec2)> show);
  static Tween Value(TweenTarget owner, Vec3 from, Vec3 to, float seconds, std::function<void(Vec3)> show);
  static Tween Value(TweenTarget owner, Color from, Color to, float seconds, std::function<void(Color)> show);
  // Like Value, but calls `get` for the start value when the delay is over.
  static Tween Property(TweenTarget owner, std::function<float()> get, std::function<void(float)> set, float to,
                        float seconds);

  // Call a function later or repeatedly. Both ignore the time scale, unless you call SetScaled. SetLoops limits how
  // often Every calls.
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

  // Runs several tweens as steps of one. You can add steps until the sequence has ended. Its own ease is Linear.
  // Set a tween up before you add it: from then on only the sequence's clock counts, and changes of its delay or loops
  // come too late. An endless tween counts as one loop long. With Loop::YoYo, the steps run no callbacks on the way
  // back.
  static Tween Sequence(TweenTarget owner);
  Tween Append(const Tween& step) const;
  // Starts the step together with the one that was appended last.
  Tween Join(const Tween& step) const;
  Tween Insert(float at, const Tween& step) const;
  Tween Interval(float seconds) const;
  Tween Call(Action call) const;
  Tween Insert(float at, Action call) const;
  // These two insert a pause or a step at the beginning. All other steps start later by its length.
  Tween Prepend(float seconds) const;
  Tween Prepend(const Tween& step) const;

  // These three work on all tweens that were started with this target or change it. For an object, that includes tweens
  // of its components, such as Fade(image, ..). It doesn't include the Value, After, Every and Sequence of a component:
  // use the component as the target, or call KillBelow.
  static void KillAll(TweenTarget target);
  static void CompleteAll(TweenTarget target);
  static bool IsAnyRunning(TweenTarget target);
  // Ends all tweens of the object, of the objects below it, and of all their components.
  static void KillBelow(TweenTarget root);

  Tween() = default;

  // Eased, in time/Ease.h, explains `strength` and `period`. A curve is used from its first key to its last.
  Tween SetEase(Ease ease, float strength = 0, float period = 0) const;
  Tween SetEase(const Curve& curve) const;
  Tween SetDelay(float seconds) const;
  // 0 counts as 1, and kEndless never ends. If the tween has already done that many loops, it ends after the present
  // one.
  Tween SetLoops(int count, Loop kind) const;
  Tween SetLoops(int count) const;
  Tween SetUnscaled(bool unscaled = true) const;
  Tween SetScaled() const { return SetUnscaled(false); }
  // Adds the end value to the start value: MoveX(target, 5, ..) then moves by 5.
  Tween SetRelative() const;
  // Sets a speed, which replaces the duration.
  Tween SetSpeed(float unitsPerSecond) const;
  // Makes the tween run faster or slower, including its delay. 2 is twice as fast.
  Tween SetPace(float factor) const;
  Tween SetPaused(bool paused = true) const;
  // The first sets the start value at once, before any delay. The second swaps the ends: it sets the end value at once,
  // and the tween returns from there to the present value.
  Tween From(TweenValue start) const;
  Tween From() const;

  // These functions add callbacks. If you add several of a kind, all of them run. A callback belongs to the tween's
  // target, and is skipped once the target is gone. To name another owner, write `OnComplete(this, ..)`.

  // Runs when the delay is over.
  Tween OnStart(Action call) const { return On(Moment::Start, std::move(call)); }
  // Runs in every frame in which the tween moves.
  Tween OnUpdate(Action call) const { return On(Moment::Update, std::move(call)); }
  // Runs at the end of every loop.
  Tween OnStep(Action call) const { return On(Moment::Step, std::move(call)); }
  Tween OnComplete(Action call) const { return On(Moment::Complete, std::move(call)); }
  // Runs exactly once when the tween ends for any reason, even if its target has been destroyed. If the callback needs
  // an object that may be gone by then, name it as the owner.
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

  // Ends the tween where it is. OnComplete isn't called, but OnKill is.
  void Kill() const;
  // Jumps to the end, or to the end of the present loop if the tween is endless. All callbacks that were still to come
  // run before this returns.
  void Complete() const;

  // Also true while the tween is delayed or paused.
  bool IsRunning() const;
  bool IsPaused() const;
  int LoopsDone() const;
  // The seconds of one loop, without the delay.
  float Duration() const;

  // A routine that awaits the tween or its promise goes on when the tween has ended for any reason.
  Wait operator co_await() const;
  Promise<void> ToPromise() const;

 private:
  friend class TweenState;
  enum class Moment { Start, Update, Step, Complete, Kill };

  explicit Tween(std::shared_ptr<TweenState> state) : state(std::move(state)) {}
  Tween On(Moment moment, Action call) const;
  template <class F>
  Tween Change(const F& change) const;

  std::shared_ptr<TweenState> state;
};
