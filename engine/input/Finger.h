#pragma once

#include <array>

#include "engine/input/PointerTarget.h"

struct Hit;

// Follows one finger, and calls the PointerTargets of the objects that it touches. Always pass this finger's own Touch.
class Finger {
 public:
  void Press(Touch& touch);
  // Call this in every frame after the one with Press, once the touch has its new position.
  void Hold(Touch& touch);
  void Lift(Touch& touch);
  // Ends the press or drag without a click. The finger may still be on the screen, but nothing hears it any more.
  void Cancel(Touch& touch);

  bool IsOverWidget() const { return overWidget; }
  // Call this if the game can do without this finger while it lies still. If another finger presses something then,
  // this finger's touch is cancelled.
  void YieldToNextPress() { yieldsToNextPress = true; }
  // Call this for quick taps. When another finger presses something, this one is then lifted first, even if it is
  // moving.
  void LiftOnNextPress() { liftsOnNextPress = true; }
  bool LiftsOnNextPress() const { return liftsOnNextPress; }
  // True if the finger hardly moves, and either presses no object or can be done without (YieldToNextPress). A finger
  // that moves is never idle, because the game may be following it through Input::Touches.
  bool IsIdle(const Touch& touch) const;

 private:
  struct Sample {
    double time = 0;
    Vec2 position;
  };

  void Follow(Touch& touch);
  void MeasureVelocity(Touch& touch);
  void Hover(Touch& touch, const Hit& hit);
  bool IsJustBeside(const Touch& touch) const;
  void BeginDrag(Touch& touch);
  void End(Touch& touch);
  void Send(const GameObject* object, bool isWidget, void (PointerTarget::*call)(const Touch&), const Touch& touch);

  // These three are the objects that have heard OnPressed, OnDragBegan and OnEntered, in this order. They must still
  // hear OnReleased, OnDragEnded and OnLeft.
  Ref<GameObject> holder;
  Ref<GameObject> dragger;
  Ref<GameObject> entered;
  bool pressedWidget = false;
  bool enteredWidget = false;
  bool overWidget = false;
  bool dragClaimed = false;
  bool silenced = false;
  bool yieldsToNextPress = false;
  bool liftsOnNextPress = false;
  // The last positions, the newest first. Used to measure the velocity.
  std::array<Sample, 16> trail;
};
