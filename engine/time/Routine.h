#pragma once

#include <coroutine>
#include <source_location>
#include <type_traits>
#include <utility>

#include "engine/time/Wait.h"

class Coroutine;

// A function that can wait. It does nothing until it is given to Run, or awaited by another routine:
//
//   Routine LivesPopup::CountDown() {
//     while (!lives->IsFull()) { countdown->SetText(lives->TimeLeft()); co_await RealSeconds(1); } }
//   Running counting = Run(CountDown());
//
// It waits for what stands below, and for any routine, promise, tween, playback, load or request. An awaited routine
// runs as a part of the one that waits, and ends with it. A member function also ends when its own `this` is
// destroyed, whoever runs or awaits it. Take arguments by value; a lambda with captures must never be a routine.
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

  // An empty one has ended as soon as it starts.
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

// A routine that was started. Dropping the handle does not stop it; an empty handle is one that has ended.
class Running {
 public:
  Running() = default;

  bool IsRunning() const;
  explicit operator bool() const { return IsRunning(); }
  // Unwinds its locals, so locks come back. One that is stopped from within runs on to its next wait.
  void Stop() const;
  Wait operator co_await() const;

 private:
  friend class Coroutine;
  explicit Running(Handle coroutine) : coroutine(coroutine) {}

  Handle coroutine;
};

// Component::Run and StopAll for plain services. With a component or an object as owner it is RunAlways.
Running RunFor(Owner owner, Routine routine);
void StopAllOf(Owner owner);

struct Frames : Wait {
  explicit Frames(int count) : Wait(count > 0 ? Kind::Frames : Kind::Nothing, "Frames", count) {}
};

struct NextFrame : Wait {
  NextFrame() : Wait(Kind::Frames, "NextFrame", 1) {}
};

// With the time scale. Ends in the first frame that is so much later; Seconds(0) in the next one.
struct Seconds : Wait {
  explicit Seconds(double seconds) : Wait(Kind::Seconds, "Seconds", seconds) {}
};

struct UnscaledSeconds : Wait {
  explicit UnscaledSeconds(double seconds) : Wait(Kind::UnscaledSeconds, "UnscaledSeconds", seconds) {}
};

// After this frame has been drawn.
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

// Asks at once, and costs no frame when there is nothing to wait for; afterwards once a frame.
template <class F>
auto Until(F&& test) {
  return detail::TestWait<F, true>(std::forward<F>(test));
}

template <class F>
auto While(F&& test) {
  return detail::TestWait<F, false>(std::forward<F>(test));
}
