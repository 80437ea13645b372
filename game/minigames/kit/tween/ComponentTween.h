/*
 * Animates one value of an object between two ends, for subclasses that know how to read and write
 * it. Enabling picks the start and end values and begins the first loop. Each loop is a separate
 * tween whose completion starts the next one, and disabling kills the current tween.
 */
#pragma once

#include <utility>

#include "engine/draw/Curve.h"
#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"
#include "engine/objects/GameObject.h"
#include "game/minigames/kit/tween/Ease.h"
#include "game/minigames/kit/tween/Tween.h"
#include "game/minigames/kit/tween/TweenCase.h"

namespace tilematch {

NAMED_ENUM(LoopType, Repeat, Yoyo, Increment);
NAMED_ENUM(ComponentTweenType, From, To);

// Animates the component `C` of its object while it is enabled. The tween runs `loopAmount` times, or for ever if that
// is 0 or less.
template <class C, class T>
class ComponentTween : public Component {
 public:
  static void Describe(Description<ComponentTween>& type) {
    using Self = ComponentTween;
    type.Field("duration", &Self::duration).Field("delay", &Self::delay).Field("easing", &Self::easing);
    type.Field("hasCustomCurve", &Self::hasCustomCurve).Field("customCurve", &Self::customCurve);
    type.Field("loopAmount", &Self::loopAmount).Field("loopType", &Self::loopType);
    type.Field("type", &Self::type).Field("target", &Self::target);
  }

  // The value is read once, so enabling the component again starts from the original value and not
  // from where the last run stopped.
  void OnCreated() override { initialValue = TargetValue(); }
  void OnEnabled() override {
    // With an initial value of 5 and a target of 2, From runs from 2 to 5 and To runs from 5 to 2.
    startValue = type == ComponentTweenType::From ? target : initialValue;
    endValue = type == ComponentTweenType::From ? initialValue : target;
    loopId = 0;
    StartLoop(delay);
  }
  void OnDisabled() override { KillActive(tweenCase); }

 protected:
  virtual T TargetValue() const = 0;
  virtual void SetTargetValue(T value) = 0;

  C& TargetComponent() const {
    if constexpr (std::is_same_v<C, GameObject>) {
      return Object();
    } else {
      return *Ref<C>(Object().template Get<C>());
    }
  }

 private:
  void StartLoop(float wait) {
    // The start value is applied at once, so it is already visible during the delay.
    SetTargetValue(startValue);
    const auto show = [this](float share) { SetTargetValue(Lerp(startValue, endValue, share)); };
    tweenCase = Tween::DoFloat(0, 1, duration, {this, show}, {wait})->SetEasing(easing);
    if (hasCustomCurve) tweenCase->SetCurveEasing(customCurve);
    // The counter holds the number of loops started. With a loopAmount of 3, the third loop gets
    // no callback and the chain ends. The count starts at 1, so it doesn't meet an amount of 0 or
    // less.
    if (++loopId != loopAmount) tweenCase->OnComplete({this, &ComponentTween::OnComplete});
  }
  void OnComplete() {
    if (loopType == LoopType::Increment) IncrementLoopChangeValues();
    if (loopType == LoopType::Yoyo) std::swap(startValue, endValue);
    // The delay applies before the first loop only.
    StartLoop(0);
  }
  // Moves the range on by its own length: 0 to 10 becomes 10 to 20, then 20 to 30. The new end is
  // worked out before either value changes.
  void IncrementLoopChangeValues() { startValue = std::exchange(endValue, endValue + (endValue - startValue)); }

  float duration = 1;
  float delay = 0;
  Ease::Type easing = Ease::Type::Linear;
  bool hasCustomCurve = false;
  Curve customCurve;
  int loopAmount = 1;
  LoopType loopType = LoopType::Repeat;
  ComponentTweenType type = ComponentTweenType::To;
  T target{};
  int loopId = 0;
  TweenPtr tweenCase;
  T initialValue{};
  T startValue{};
  T endValue{};
};

}  // namespace tilematch
