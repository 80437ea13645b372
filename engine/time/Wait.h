#pragma once

#include <coroutine>
#include <vector>

#include "engine/objects/Callback.h"

class Waiters;

// What a routine waits for; see Routine.h. To make a class of your own awaitable, return a Wait from its operator
// co_await:
//
//   Wait Playback::operator co_await() const { return IsPlaying() ? Wait(state->waiters, "Playback") : Wait(); }
class Wait {
 public:
  // Nothing to wait for: the routine goes on at once.
  Wait() = default;
  // Waits until `waiters` are released. `name` is a string literal, which the list of waiting routines shows.
  Wait(Waiters& waiters, const char* name) : kind(Kind::Release), name(name), subject(&waiters) {}

  // Suspends the routine even if there is nothing to wait for. If it has been stopped in the meantime, it then ends
  // here.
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

// The routines and callbacks that wait for one thing to end, such as a playback. Make this a member of that thing's
// state.
class Waiters {
 public:
  Waiters() = default;
  Waiters(Waiters&&) = default;
  Waiters& operator=(Waiters&& other) noexcept;
  // A destructor must not run game code. So waiters that were never released go on later, when routines are resumed the
  // next time.
  ~Waiters();

  void Add(Callback<> waiter);
  bool IsEmpty() const { return list.empty(); }
  // Calls all waiters before it returns, in the order in which they were added, and forgets them. They may do anything,
  // even destroy this list, so put your own state in order first.
  void Release();

 private:
  std::vector<Callback<>> list;
};
