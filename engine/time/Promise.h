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

// The part of a Promise that doesn't depend on the type of its value.
class AnyPromise {
 public:
  AnyPromise();
  // There is no move constructor. Moving a promise copies it, so the old one can still be used.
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
  // If the promise ends with the status `on`, calls `handler`, which must answer `follower`. Otherwise passes the
  // answer on to `follower`.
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

// Returns a function that calls `function`, which may be a method of `owner`. It passes the arguments only if
// `function` takes them.
template <class O, class F>
auto Bound(const O& owner, F function) {
  return [target = Owner(owner) ? &*owner : nullptr, function = std::move(function)](const auto&... args) mutable {
    return CallWithOrWithout(function, target, args...);
  };
}

}  // namespace detail

// An answer that comes later: either a value, or the reason why there is none. The promise is then resolved or
// rejected. Copies share the answer. A new promise is pending.
//
//   Promise<int> p;
//   p.Then(this, &Hud::ShowCoins).Catch(this, g).Finally(this, h);
//   p.Resolve(3);
//   std::optional<int> coins = co_await p;      // nullopt if p was rejected; a Promise<> returns a bool
//
// Only the first answer counts. Resolve and Reject call the functions that were added with Then, Catch and Finally
// before they return, so put your own state in order first. A function that is added after the answer is called at
// once. Owner and function are given as for a Callback.
// If nobody listens to a promise that is rejected, the reason is logged. If a promise is still pending when its last
// copy is destroyed, it is rejected within a frame.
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
  // Returns a pending promise. It is rejected if the owner is destroyed, or the owner's use ends, before there is an
  // answer.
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
  // Takes over the answer of `leader` as soon as there is one.
  void Follow(const Promise& leader) const { AnyPromise::Follow(leader); }
  using AnyPromise::Reject;

  using AnyPromise::IsPending;
  using AnyPromise::IsRejected;
  using AnyPromise::IsResolved;
  using AnyPromise::Reason;
  // Null unless the promise was resolved.
  const Stored* Value() const
    requires(!kPlain)
  {
    return static_cast<const Stored*>(Result().value.get());
  }

  // Calls `next` with the value when this promise is resolved. Returns a promise of what `next` returns; if that is a
  // promise too, waits for its answer. If this promise is rejected, `next` isn't called, and the returned promise is
  // rejected for the same reason. It is also rejected if the owner has been destroyed or `next` throws.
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

  // Calls `mend` with the reason if this promise is rejected. The returned promise is then resolved with what `mend`
  // returns: a T, a Promise<T>, or nothing, which makes it a Promise<>. If this promise is resolved, so is the returned
  // one.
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

  // Calls `last` when this promise is resolved or rejected.
  template <class O, class F>
  Promise Finally(const O& owner, F last) const {
    Always({owner, std::move(last)});
    return *this;
  }

  auto operator co_await() const& { return Awaited(*this); }
  // For a temporary promise, as in `co_await Load()`. The wait keeps no copy of it. Otherwise it would never end if
  // everybody who could answer is gone.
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

  // Settles `follower` with what `call` returns.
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

// Returns a promise that is resolved when all of these are, or at once if the list is empty. It is rejected as soon as
// one of them is.
Promise<> AllOf(const std::vector<Promise<>>& promises);

// Returns a promise of all values, in the order of the list. It is rejected as soon as one of the promises is.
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

// Returns a promise that takes over the first answer that one of these gets.
Promise<> AnyOf(const std::vector<Promise<>>& promises);

// InTurn calls the steps one after the other, each when the promise of the step before has been resolved. If one is
// rejected or the owner ends, the remaining steps aren't called.
using PromiseStep = std::function<Promise<>()>;
Promise<> InTurn(Owner owner, std::vector<PromiseStep> steps);
Promise<> InTurn(std::vector<PromiseStep> steps);
