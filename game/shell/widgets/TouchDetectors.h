#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"

// Raises `onClick` when the player touches something outside this widget.
class OutsideClickButton final : public Component {
 public:
  static void Describe(Description<OutsideClickButton>& type);

  void OnUpdate() override;

  Calls<> onClick;
};

// Calls the given functions when the player presses this object.
class NextElement final : public Component, public PointerTarget {
 public:
  // Adds a function. Those that were added before stay.
  void SetCallBack(const Callback<>& _callback) { callback.Add(this, _callback); }
  void ClearCallBack() { callback.Clear(); }

  void OnPressed(const Touch&) override { callback.Raise(); }

 private:
  Event<> callback;
};

// Calls the given functions when the player touches the screen, wherever that is. Pass an owner and a function, as for
// Event.
class InputTouchDetector final : public Component {
 public:
  template <class O, class F>
  void RegisterTouchAction(const O& owner, F actionToCall) {
    actionToCallOnInputDetection.Add(owner, actionToCall);
  }
  template <class F>
  void UnRegisterTouchAction(Owner owner, F actionToCall) {
    actionToCallOnInputDetection.Remove(owner, actionToCall);
  }

  void OnUpdate() override;

 private:
  Event<> actionToCallOnInputDetection;
};
