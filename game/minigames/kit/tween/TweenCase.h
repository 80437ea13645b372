#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/objects/Ref.h"
#include "engine/objects/Tracked.h"
#include "game/minigames/kit/helpers/SimpleCallback.h"
#include "game/minigames/kit/tween/Ease.h"

class Curve;

namespace tilematch {

class Tween;

class TweenCase;
using TweenPtr = std::shared_ptr<TweenCase>;

enum class UpdateMethod { Frame, FixedStep, LateFrame };

// The last argument of every function that starts a tween.
struct TweenTiming {
  float delay = 0;
  bool unscaledTime = false;
  UpdateMethod updateMethod = UpdateMethod::Frame;
};

// A change over time, for example of an object's position. It is linear unless an easing is set. It goes on even if
// nobody keeps the pointer to it.
class TweenCase : public std::enable_shared_from_this<TweenCase> {
 public:
  virtual ~TweenCase() = default;

  virtual TweenPtr StartTween();
  // Returns false if the animated object no longer exists.
  virtual bool Validate() = 0;
  virtual void Invoke(float deltaTime) = 0;
  virtual void DefaultComplete() = 0;

  TweenPtr Start(float time, const TweenTiming& timing = {});
  TweenPtr SetDelay(float seconds);
  TweenPtr SetDuration(float seconds);
  TweenPtr SetUnscaledMode(bool unscaled);
  // Call this before the tween starts. Afterwards it has no effect.
  TweenPtr SetUpdateMethod(UpdateMethod method);
  TweenPtr SetEasing(Ease::Type type) { return SetCustomEasing(Ease::GetFunction(type)); }
  TweenPtr SetCurveEasing(const Curve& curve);
  TweenPtr SetCustomEasing(Ease::IEasingFunction function);
  TweenPtr OnComplete(SimpleCallback callback);
  TweenPtr Kill();
  // Ends the tween early. The object gets its final value, and the callbacks run, in the next step.
  TweenPtr Complete();
  TweenPtr Pause();
  TweenPtr Resume();
  void Reset();

  float Interpolate(float p) const { return easeFunction ? easeFunction(p) : p; }
  float State() const { return state; }
  float Duration() const { return duration; }
  bool IsPaused() const { return isPaused; }
  bool IsCompleted() const { return isCompleted; }

  int ActiveID = -1;
  bool IsActive = false;

 protected:
  float duration = 0;

 private:
  friend class Tween;
  void Step(float deltaTime);

  float currentDelay = 0;
  float delay = 0;
  float state = 0;
  UpdateMethod updateMethod = UpdateMethod::Frame;
  bool isPaused = false;
  bool isUnscaled = false;
  bool isCompleted = false;
  bool isKilling = false;
  Ease::IEasingFunction easeFunction;
  std::vector<SimpleCallback> tweenCompleted;
};

// Changes one value of one object, such as its scale, from `start` to `result`.
template <class T, class V>
class TweenCaseFunction : public TweenCase {
 public:
  using Setter = std::function<void(T&, V)>;

  TweenCaseFunction(T& object, V start, V result, Setter set)
      : tweenObject(&object), startValue(start), resultValue(result), set(std::move(set)) {}

  bool Validate() override { return tweenObject; }
  void Invoke(float) override { set(*tweenObject, Lerp(startValue, resultValue, Interpolate(State()))); }
  void DefaultComplete() override { set(*tweenObject, resultValue); }

 private:
  Ref<T> tweenObject;
  V startValue;
  V resultValue;
  Setter set;
};

// Several tweens that are handled as one. The collection is complete when all of them are.
class TweenCaseCollection final : public Tracked {
 public:
  void AddTween(const TweenPtr& tween);
  void operator+=(const TweenPtr& tween) { AddTween(tween); }
  bool IsComplete() const;
  void Complete();
  void Kill();
  void OnComplete(SimpleCallback callback) { tweensCompleted.push_back(std::move(callback)); }

 private:
  void OnTweenCaseComplete();

  std::vector<TweenPtr> tweenCases;
  std::vector<SimpleCallback> tweensCompleted;
  size_t completedTweensCount = 0;
};

// These four return false if there was nothing to stop or to complete.
bool KillActive(const TweenPtr& tween);
bool KillActive(const std::vector<TweenPtr>& tweens);
bool KillActive(TweenCaseCollection& collection);
bool CompleteActive(const TweenPtr& tween);

}  // namespace tilematch
