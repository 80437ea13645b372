#pragma once

#include <array>

#include "engine/input/PointerTarget.h"

struct Hit;

// Turns what one finger does into the calls of PointerTargets. The Touch that it is given each time is its own.
class Finger {
 public:
  void Press(Touch& touch);
  // Once in every further frame, after the touch has got its new position.
  void Hold(Touch& touch);
  void Lift(Touch& touch);
  // Ends press and drag without a click; the finger may stay on the screen, unheard.
  void Cancel(Touch& touch);

  bool IsOverWidget() const { return overWidget; }
  // While it is idle the next finger may take its place, also when somebody hears it.
  void YieldToNextPress() { yieldsToNextPress = true; }
  // The next finger lifts it, idle or not.
  void LiftOnNextPress() { liftsOnNextPress = true; }
  bool LiftsOnNextPress() const { return liftsOnNextPress; }
  // The finger lies where nobody needs it, and hardly moves; a moving one may be followed by whoever reads the touches.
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

  // Who has heard OnPressed, OnDragBegan and OnEntered, and is owed their ends.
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
  // The newest first.
  std::array<Sample, 16> trail;
};
