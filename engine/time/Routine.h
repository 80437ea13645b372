#pragma once

#include <coroutine>
#include <source_location>
#include <type_traits>
#include <utility>

#include "engine/time/Wait.h"

class Coroutine;

// A function that can wait. A call alone does nothing: pass its result to Run, or await it in another routine.
//
//   Routine LivesPopup::CountDown() {
//     while (!lives->IsFull()) { countdown->SetText(lives->TimeLeft()); co_await UnscaledSeconds(1); } }
//   Running counting = Run(CountDown());
//
// A routine can await what is declared below, another routine, a promise, a tween, a playback, a load or a request. A
// routine that is awaited ends together with the one that awaits it. A member function also ends when its own object is
// destroyed, even if another object runs or awaits it.
// Take arguments by value, and never make a lambda with captures a routine: what they refer to may be gone after a
// wait.
class [[nodiscard]] Routine {
 public:
  class promise_type {
   public:
    promise_type() = default;
    template <class Self, class... Args>
      requires std::is_convertible_v<Self*, const Tracked*>
    promise_type(Self& self, const Args&...) : self(&self) {}

    Routine get_return_object();
    std::suspend_always initial_suspend(std::source_location place = std::source_location::current());
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception();
    void Await(const Wait& wait);

   private:
    const Tracked* self = nullptr;
    Coroutine* coroutine = nullptr;
  };

  // An empty routine, which ends as soon as it is started.
  Routine() = default;
  Routine(Routine&& other) noexcept : coroutine(std::exchange(other.coroutine, nullptr)) {}
  Routine& operator=(Routine&& other) noexcept;
  ~Routine();

  bool await_ready() const { return false; }
  void await_suspend(std::coroutine_handle<promise_type> outer);
  void await_resume() const {}

 private:
  friend class Coroutine;
  explicit Routine(Coroutine* coroutine) : coroutine(coroutine) {}

  Coroutine* coroutine = nullptr;
};

// A handle to a routine that was started. The routine goes on if the handle is destroyed. An empty handle counts as a
// routine that has ended.
class Running {
 public:
  Running() = default;

  bool IsRunning() const;
  explicit operator bool() const { return IsRunning(); }
  // Ends the routine and destroys its local variables, so that its Locks are released. A routine that stops itself runs
  // on to its next wait.
  void Stop() const;
  Wait operator co_await() const;

 private:
  friend class Coroutine;
  explicit Running(Handle coroutine) : coroutine(coroutine) {}

  Handle coroutine;
};

// These two do the same as Component::RunAlways and Component::StopAll, but the owner may also be a plain service.
Running RunFor(Owner owner, Routine routine);
void StopAllOf(Owner owner);

struct Frames : Wait {
  explicit Frames(int count) : Wait(count > 0 ? Kind::Frames : Kind::Nothing, "Frames", count) {}
};

struct NextFrame : Wait {
  NextFrame() : Wait(Kind::Frames, "NextFrame", 1) {}
};

// Waits by Clock::Now, which follows the time scale. Ends in the first frame in which the time is over; Seconds(0) ends
// in the next frame.
struct Seconds : Wait {
  explicit Seconds(double seconds) : Wait(Kind::Seconds, "Seconds", seconds) {}
};

struct UnscaledSeconds : Wait {
  explicit UnscaledSeconds(double seconds) : Wait(Kind::UnscaledSeconds, "UnscaledSeconds", seconds) {}
};

// Waits until this frame has been drawn.
struct EndOfFrame : Wait {
  EndOfFrame() : Wait(Kind::EndOfFrame, "EndOfFrame") {}
};

namespace detail {

template <class F, bool kAwaited>
class TestWait : public Wait {
  static_assert(std::is_reference_v<F> || std::is_trivially_destructible_v<F>,
                "Capture by [&], or name the lambda on a line of its own: some compilers destroy this one twice.");

 public:
  explicit TestWait(F&& function)
      : Wait(Kind::Test, kAwaited ? "Until" : "While"), function(std::forward<F>(function)) {}

  void await_suspend(std::coroutine_handle<Routine::promise_type> routine) {
    subject = this;
    test = [](void* self) { return bool(static_cast<TestWait*>(self)->function()) == kAwaited; };
    routine.promise().Await(*this);
  }

 private:
  F function;
};

}  // namespace detail

// Until waits until `test` returns true, and While waits as long as it does. Both call `test` at once and then once in
// every frame. If there is nothing to wait for, the routine goes on in the same frame.
template <class F>
auto Until(F&& test) {
  return detail::TestWait<F, true>(std::forward<F>(test));
}

template <class F>
auto While(F&& test) {
  return detail::TestWait<F, false>(std::forward<F>(test));
}
