#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"

// Hears every new touch that has not selected this widget or one inside it. Field: onClick.
class OutsideClickButton final : public Component {
 public:
  static void Describe(Description<OutsideClickButton>& type);

  void OnUpdate() override;

  Calls<> onClick;
};

// Calls back when a finger comes down on it.
class NextElement final : public Component, public PointerTarget {
 public:
  // Callbacks add up.
  void SetCallBack(const Callback<>& _callback) { callback.Add(this, _callback); }
  void ClearCallBack() { callback.Clear(); }

  void OnPressed(const Touch&) override { callback.Raise(); }

 private:
  Event<> callback;
};

// Hears the first finger come down, wherever. Listeners are written as for Event.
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
