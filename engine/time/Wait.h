#pragma once

#include <coroutine>
#include <vector>

#include "engine/objects/Callback.h"

class Waiters;

// What a routine waits for; see Routine.h. Any handle becomes awaitable by handing one out:
//
//   Wait Playback::operator co_await() const { return IsPlaying() ? Wait(state->waiters, "Playback") : Wait(); }
class Wait {
 public:
  // Nothing to wait for: the routine goes on at once.
  Wait() = default;
  // Until `waiters` are released. `name` is a literal that shows in the list of waiting routines.
  Wait(Waiters& waiters, const char* name) : kind(Kind::Release), name(name), subject(&waiters) {}

  // Every wait suspends, so that a routine which has been stopped meanwhile ends here.
  bool await_ready() const { return false; }
  template <class P>
  void await_suspend(std::coroutine_handle<P> routine) const {
    routine.promise().Await(*this);
  }
  void await_resume() const {}

 protected:
  friend class Coroutine;
  enum class Kind { Nothing, Frames, Seconds, UnscaledSeconds, EndOfFrame, Test, Release, Nested };

  Wait(Kind kind, const char* name, double amount = 0) : kind(kind), name(name), amount(amount) {}

  Kind kind = Kind::Nothing;
  const char* name = "";
  double amount = 0;
  void* subject = nullptr;
  bool (*test)(void* subject) = nullptr;
};

// The routines and callbacks that wait for one thing to end. A member of that thing's state.
class Waiters {
 public:
  Waiters() = default;
  Waiters(Waiters&&) = default;
  Waiters& operator=(Waiters&& other) noexcept;
  // Who has not been released goes on in the next pass of the routines: a destructor is no place to run game code.
  ~Waiters();

  void Add(Callback<> waiter);
  bool IsEmpty() const { return list.empty(); }
  // Runs them inside the call, in the order of their coming, and forgets them. They may do anything, also destroy
  // this list: bring your own state in order first.
  void Release();

 private:
  std::vector<Callback<>> list;
};
