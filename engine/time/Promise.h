#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/time/Wait.h"

template <class T = void>
class Promise;

namespace detail {

struct Outcome {
  enum Status { Pending, Resolved, Rejected };

  Status status = Pending;
  std::shared_ptr<const void> value;
  std::string reason;
};

// What a promise does without knowing the type of its value.
class AnyPromise {
 public:
  AnyPromise();
  // There is no moved-from promise: a move is a copy.
  AnyPromise(const AnyPromise&);
  AnyPromise& operator=(const AnyPromise&);
  ~AnyPromise();

  bool IsPending() const { return Result().status == Outcome::Pending; }
  bool IsResolved() const { return Result().status == Outcome::Resolved; }
  bool IsRejected() const { return Result().status == Outcome::Rejected; }
  // Empty unless it was rejected.
  const std::string& Reason() const { return Result().reason; }
  void Reject(std::string reason) const;

  using Handler = std::function<void(const Outcome&, const AnyPromise& follower)>;
  const Outcome& Result() const;
  void Settle(Outcome outcome) const;
  void Listen(std::function<void(const Outcome&)> listener) const;
  // Runs `handler` on that kind of outcome; the other kind passes on to the follower.
  void Continue(Outcome::Status on, Owner owner, const AnyPromise& follower, Handler handler) const;
  void Always(Callback<> call) const;
  void Follow(const AnyPromise& leader) const;
  void RejectAtEndOf(Owner owner) const;

 private:
  class State;
  std::shared_ptr<State> state;
};

class PromiseWait : public Wait {
 public:
  explicit PromiseWait(const AnyPromise& promise);

 protected:
  const Outcome& Result() const;

 private:
  struct Answer;
  std::shared_ptr<Answer> answer;
};

template <class R>
struct Promised {
  using Type = R;
};
template <class T>
struct Promised<Promise<T>> {
  using Type = T;
};

template <class F, class Target, class... Args>
auto CallWithOrWithout(F& function, [[maybe_unused]] Target* target, [[maybe_unused]] const Args&... args) {
  if constexpr (!std::is_member_function_pointer_v<F>) {
    if constexpr (std::is_invocable_v<F&, const Args&...>) {
      return function(args...);
    } else {
      return function();
    }
  } else if constexpr (std::is_invocable_v<F, Target*, const Args&...>) {
    return (target->*function)(args...);
  } else {
    return (target->*function)();
  }
}

// A method or a function as a function that takes the arguments, whether it wants them or not.
template <class O, class F>
auto Bound(const O& owner, F function) {
  return [target = Owner(owner) ? &*owner : nullptr, function = std::move(function)](const auto&... args) mutable {
    return CallWithOrWithout(function, target, args...);
  };
}

}  // namespace detail

// An answer that comes later: a value, or the reason why there is none. Copies share it; a new one is pending.
//
//   Promise<int> p;   p.Then(this, &Hud::ShowCoins).Catch(this, g).Finally(this, h);   p.Resolve(3);
//   std::optional<int> coins = co_await p;      // none when rejected; a Promise<> gives a bool
//
// Only the first answer counts. Continuations run inside Resolve and Reject, in the order of adding, so bring your own
// state in order first; one that is added later runs inside Then. They are written as for Callback. A rejection that
// nobody hears is logged. A pending promise of which no copy is left is rejected within a frame.
template <class T>
class Promise : private detail::AnyPromise {
  static constexpr bool kPlain = std::is_void_v<T>;
  using Stored = std::conditional_t<kPlain, bool, T>;

 public:
  static Promise Done()
    requires kPlain
  {
    Promise promise;
    promise.Resolve();
    return promise;
  }
  static Promise Done(Stored value)
    requires(!kPlain)
  {
    Promise promise;
    promise.Resolve(std::move(value));
    return promise;
  }
  static Promise Failed(std::string reason) {
    Promise promise;
    promise.Reject(std::move(reason));
    return promise;
  }
  // A pending one that is rejected when the owner, or the owner's use, ends before it has answered.
  static Promise OwnedBy(Owner owner) {
    Promise promise;
    promise.RejectAtEndOf(owner);
    return promise;
  }

  void Resolve() const
    requires kPlain
  {
    Settle({detail::Outcome::Resolved});
  }
  void Resolve(Stored value) const
    requires(!kPlain)
  {
    Settle({detail::Outcome::Resolved, std::make_shared<Stored>(std::move(value))});
  }
  // Answers as `leader` does, when it does.
  void Follow(const Promise& leader) const { AnyPromise::Follow(leader); }
  using AnyPromise::Reject;

  using AnyPromise::IsPending;
  using AnyPromise::IsRejected;
  using AnyPromise::IsResolved;
  using AnyPromise::Reason;
  // None unless it was resolved.
  const Stored* Value() const
    requires(!kPlain)
  {
    return static_cast<const Stored*>(Result().value.get());
  }

  // Promises what `next` returns; a returned promise is waited for. A rejection passes `next` by, and a dead owner
  // or an exception rejects the follower.
  template <class O, class F>
  auto Then(const O& owner, F next) const {
    auto call = [next = detail::Bound(owner, std::move(next))]([[maybe_unused]] const void* value) mutable {
      if constexpr (kPlain) {
        return next();
      } else {
        return next(*static_cast<const T*>(value));
      }
    };
    Promise<typename detail::Promised<decltype(call(nullptr))>::Type> follower;
    Continue(detail::Outcome::Resolved, owner, follower.Untyped(),
             [call = std::move(call)](const detail::Outcome& outcome, const AnyPromise& answered) mutable {
               Answer(answered, [&] { return call(outcome.value.get()); });
             });
    return follower;
  }

  // `mend` hears the reason, and the chain goes on as resolved: with what it returns (a T or a Promise<T>), or as a
  // Promise<> when it returns nothing.
  template <class O, class F>
  auto Catch(const O& owner, F mend) const {
    auto call = detail::Bound(owner, std::move(mend));
    using Mended = typename detail::Promised<decltype(call(std::string()))>::Type;
    static_assert(std::is_void_v<Mended> || std::is_same_v<Mended, T>, "Return nothing, or what was promised.");
    Promise<Mended> follower;
    Continue(detail::Outcome::Rejected, owner, follower.Untyped(),
             [call = std::move(call)](const detail::Outcome& outcome, const AnyPromise& answered) mutable {
               Answer(answered, [&] { return call(outcome.reason); });
             });
    return follower;
  }

  // Runs after either answer.
  template <class O, class F>
  Promise Finally(const O& owner, F last) const {
    Always({owner, std::move(last)});
    return *this;
  }

  auto operator co_await() const& { return Awaited(*this); }
  // The waiter keeps no copy, so that it hears when the one who should answer has gone.
  auto operator co_await() && { return Awaited(std::exchange(*this, Promise())); }

  const detail::AnyPromise& Untyped() const { return *this; }

 private:
  struct Awaited : detail::PromiseWait {
    explicit Awaited(const Promise& promise) : PromiseWait(promise.Untyped()) {}

    auto await_resume() const {
      const bool resolved = Result().status == detail::Outcome::Resolved;
      if constexpr (kPlain) {
        return resolved;
      } else {
        return resolved ? std::optional<T>(*static_cast<const T*>(Result().value.get())) : std::nullopt;
      }
    }
  };

  // Gives the follower what `call` returns.
  template <class F>
  static void Answer(const AnyPromise& follower, const F& call) {
    using R = decltype(call());
    if constexpr (std::is_void_v<R>) {
      call();
      follower.Settle({detail::Outcome::Resolved});
    } else if constexpr (std::is_base_of_v<AnyPromise, R>) {
      follower.Follow(call().Untyped());
    } else {
      follower.Settle({detail::Outcome::Resolved, std::make_shared<R>(call())});
    }
  }
};

// Resolved when all are, at once for an empty list; rejected with the first that is.
Promise<> AllOf(const std::vector<Promise<>>& promises);

// Resolved with all values, in the order of the list; rejected with the first that is.
template <class T>
Promise<std::vector<T>> AllOf(const std::vector<Promise<T>>& promises) {
  const auto values = std::make_shared<std::vector<std::optional<T>>>(promises.size());
  std::vector<Promise<>> stored;
  for (size_t i = 0; i < promises.size(); ++i) {
    stored.push_back(promises[i].Then(Forever(), [values, i](const T& value) { (*values)[i] = value; }));
  }
  return AllOf(stored).Then(Forever(), [values] {
    std::vector<T> all;
    for (std::optional<T>& value : *values) all.push_back(std::move(*value));
    return all;
  });
}

// Answers as the first that answers.
Promise<> AnyOf(const std::vector<Promise<>>& promises);

// Begins each step when the one before is resolved. A rejection, or the end of the owner, leaves the rest out.
using PromiseStep = std::function<Promise<>()>;
Promise<> InTurn(Owner owner, std::vector<PromiseStep> steps);
Promise<> InTurn(std::vector<PromiseStep> steps);
