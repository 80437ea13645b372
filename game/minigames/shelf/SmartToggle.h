/*
 * Declares a two-state switch that reports changes through an event. The place of the knob is not
 * stored but follows from the state and offsetValue.
 */
#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/math/Color.h"
#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "game/minigames/kit/tween/TweenCase.h"

class Drawable;
class Rect;
struct Touch;

namespace tilematch {

// A switch with a sliding knob and two labels.
class SmartToggle final : public Component, public PointerTarget {
 public:
  static void Describe(Description<SmartToggle>& type);

  void Init(bool newState);
  void SetState(bool newState);
  void SetStateImmediately(bool newState);
  void Toggle() { SetState(!state); }
  bool State() const { return state; }

  void OnCreated() override;
  // Flips the switch, even if the finger has slid off it.
  void OnReleased(const Touch& touch) override;

  Event<bool> OnStateChanged;

 private:
  Vec2 KnobPlace() const { return {state ? offsetValue : -offsetValue, 0}; }
  void Settle();

  bool defaultState = false;
  Ref<Rect> movableElement;
  Ref<Drawable> enableText;
  Ref<Drawable> disableText;
  // May be empty, unlike the labels and the knob, which Settle uses without a check.
  Ref<Drawable> icon;
  Color activeOnTextColor;
  Color activeOffTextColor;
  Color disabledTextColor;
  bool state = false;
  // Distance of the knob from the middle. It is 0 until Init has run.
  float offsetValue = 0;
  // True from SetState until Settle, and makes SetState ignore a repeat of the same state during
  // the slide.
  bool isBusy = false;
  bool isInited = false;
  TweenPtr animationTweenCase;
};

}  // namespace tilematch
