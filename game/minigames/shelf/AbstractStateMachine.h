/*
 * Moves a component through states kept in a map, one at a time. StartMachine enters `startState`;
 * after that, each update runs the current state and tries its Independent transitions, while
 * InvokeOnFinished makes the machine try the OnFinish ones. A change ends the old state before it
 * starts the next. The map needs an entry for `startState` and for each key a transition can
 * write, since at() throws on a missing one.
 */
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <utility>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "game/minigames/kit/helpers/SimpleCallback.h"

namespace tilematch {

enum class StateTransitionType { Independent, OnFinish };

template <class T>
struct StateTransition {
  StateTransitionType transitionType = StateTransitionType::Independent;
  // Returns true if the machine should change its state. Writes the next state into the argument.
  std::function<bool(T&)> Evaluate;
};

class IStateBehavior {
 public:
  virtual ~IStateBehavior() = default;
  virtual void OnUpdate() = 0;
  virtual void OnEnd() = 0;
  virtual void OnStart() = 0;
  virtual void SubscribeOnFinish(const SimpleCallback& callback) = 0;
  // Removes everything that the callback's owner has subscribed.
  virtual void UnsubscribeFromFinish(const SimpleCallback& callback) = 0;
};

// A state of a component of type `T`.
template <class T>
class StateBehavior : public IStateBehavior {
 public:
  explicit StateBehavior(T* target) : Target(target) {}

  void OnUpdate() override {}
  void OnEnd() override {}
  void OnStart() override {}
  void SubscribeOnFinish(const SimpleCallback& callback) override { OnFinished.Add(callback.Life(), callback); }
  void UnsubscribeFromFinish(const SimpleCallback& callback) override { OnFinished.RemoveAll(callback.Life()); }
  Vec3 Position() const { return Target->Object().Position(); }
  void InvokeOnFinished() { OnFinished.Raise(); }

  Ref<T> Target;
  Event<> OnFinished;
};

// A component that is always in one of its states. `T` is an enumeration with one value for each state.
template <class T>
class AbstractStateMachine : public Component {
 public:
  struct StateCase {
    std::unique_ptr<IStateBehavior> state;
    std::vector<StateTransition<T>> transitions;
  };

  virtual void StartMachine() {
    IsPlaying = true;
    StartState(startState);
  }
  virtual void StopMachine() {
    // The flag is cleared before the state ends, so stopping a machine that isn't playing does
    // nothing and OnEnd isn't called twice.
    if (std::exchange(IsPlaying, false)) EndState();
  }
  virtual int GetCurentState() const { return int(CurrentState); }

  void OnUpdate() override {
    if (!IsPlaying) return;
    states.at(CurrentState).state->OnUpdate();
    // The state's own update may have stopped the machine. Its state has then already ended, and a
    // transition would end it again and start another. If the update changed the state instead,
    // the new state's transitions are tried in this same frame.
    if (IsPlaying) Follow(StateTransitionType::Independent);
  }

  T startState{};
  std::map<T, StateCase> states;
  T CurrentState{};
  bool IsPlaying = false;

 private:
  // Each call builds a new callback, but subscriptions are removed by owner, so the one made in
  // EndState matches the one made in StartState.
  SimpleCallback FinishHandler() {
    return {this, [this] { Follow(StateTransitionType::OnFinish); }};
  }
  void StartState(T key) {
    CurrentState = key;
    // The machine subscribes before OnStart, so that it also hears a state that finishes right
    // there. CurrentState is already set, so Follow then reads the transitions of the new state.
    states.at(key).state->SubscribeOnFinish(FinishHandler());
    states.at(key).state->OnStart();
  }
  void EndState() {
    // Unsubscribing first keeps a finish raised inside OnEnd from starting a second change.
    states.at(CurrentState).state->UnsubscribeFromFinish(FinishHandler());
    states.at(CurrentState).state->OnEnd();
  }
  void Follow(StateTransitionType kind) {
    for (const StateTransition<T>& transition : states.at(CurrentState).transitions) {
      // Transitions are tried in list order and the first match wins. If Evaluate returns true
      // without writing a state, `next` is still the current one, which then ends and starts
      // again.
      T next = CurrentState;
      if (transition.transitionType != kind || !transition.Evaluate(next)) continue;
      EndState();
      return StartState(next);
    }
  }
};

}  // namespace tilematch
