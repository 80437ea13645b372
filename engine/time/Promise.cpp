/*
 * Keeps the answer of a promise in a State that all its copies share, and tells the listeners once
 * it is there. Settle accepts the first answer only, and Listen either stores a function or calls
 * it at once. Continuations, followers, waits and the combined promises are all built on these
 * two. Their listeners hold the promise that they have to answer, so an answer, or the lack of
 * one, travels down the chain.
 */
#include "engine/time/Promise.h"

#include "engine/objects/Log.h"
#include "engine/time/Routines.h"

using detail::AnyPromise;
using detail::Outcome;

namespace {

// LogIfUnheard recognizes this reason by its text, also after it was passed on to a follower.
constexpr char kOwnerGone[] = "its owner is gone";
constexpr char kAbandoned[] = "nobody is left to answer";
constexpr char kThrew[] = "a continuation threw";

// Kept alive by the listener on the step that is still pending.
struct Turns {
  Owner owner;
  std::vector<PromiseStep> steps;
  size_t next = 0;
  Promise<> all;
};

void TakeTurns(const std::shared_ptr<Turns>& turns) {
  while (turns->next < turns->steps.size()) {
    if (!turns->owner) return turns->all.Reject(kOwnerGone);
    Promise<> step;
    const auto begin = [&] { step = turns->steps[turns->next++](); };
    if (!Fault::Guard("InTurn", "step", begin)) return turns->all.Reject(kThrew);
    // Going on in the loop, not through Listen, keeps the stack flat when many steps are resolved
    // at once.
    if (step.IsResolved()) continue;
    return step.Untyped().Listen([turns](const Outcome& outcome) {
      outcome.status == Outcome::Resolved ? TakeTurns(turns) : turns->all.Reject(outcome.reason);
    });
  }
  turns->all.Resolve();
}

}  // namespace

class AnyPromise::State final : public Dependent, public std::enable_shared_from_this<State> {
 public:
  // Listeners are left only if no answer came, because Settle empties the list. They are called
  // later, outside this destructor, and so get their own copy of the list.
  ~State() {
    if (listeners.empty()) return;
    Routines::CallSoon([left = std::move(listeners)] {
      for (const auto& listener : left) listener({Outcome::Rejected, nullptr, kAbandoned});
    });
  }

  void Settle(Outcome answer) {
    if (outcome.status != Outcome::Pending) return;
    // Keep this state alive, because a listener may drop the last copy of the promise.
    const std::shared_ptr<State> self = shared_from_this();
    Detach();
    // Set the outcome before calling anybody: a listener that calls Listen is then answered at
    // once, and one that calls Settle changes nothing.
    outcome = std::move(answer);
    // The check waits because a promise can be rejected before its receiver had a chance to
    // listen, as with Promise::Failed.
    if (outcome.status == Outcome::Rejected && !heard) Routines::CallSoon([self] { self->LogIfUnheard(); });
    for (const auto& listener : std::exchange(listeners, {})) listener(outcome);
  }

  void Listen(std::function<void(const Outcome&)> listener) {
    // Whoever listens takes over the duty to report: a follower that is rejected in turn has its
    // own `heard`.
    heard = true;
    if (outcome.status == Outcome::Pending) return listeners.push_back(std::move(listener));
    const std::shared_ptr<State> self = shared_from_this();
    listener(outcome);
  }

  const Outcome& Result() const { return outcome; }

 private:
  void OnOwnerEnded(Ending) override { Settle({Outcome::Rejected, nullptr, kOwnerGone}); }

  // A rejection only because its owner has ended is no failure.
  void LogIfUnheard() const {
    if (!heard && outcome.reason != kOwnerGone)
      Log::Warning("A promise was rejected and nobody heard it: ", outcome.reason);
  }

  Outcome outcome;
  std::vector<std::function<void(const Outcome&)>> listeners;
  bool heard = false;
};

AnyPromise::AnyPromise() : state(std::make_shared<State>()) {}
AnyPromise::AnyPromise(const AnyPromise&) = default;
AnyPromise& AnyPromise::operator=(const AnyPromise&) = default;
AnyPromise::~AnyPromise() = default;

const Outcome& AnyPromise::Result() const { return state->Result(); }

void AnyPromise::Reject(std::string reason) const { Settle({Outcome::Rejected, nullptr, std::move(reason)}); }

void AnyPromise::Settle(Outcome outcome) const { state->Settle(std::move(outcome)); }

void AnyPromise::Listen(std::function<void(const Outcome&)> listener) const { state->Listen(std::move(listener)); }

void AnyPromise::Continue(Outcome::Status on, Owner owner, const AnyPromise& follower, Handler handler) const {
  Listen([on, owner, follower, handler = std::move(handler)](const Outcome& outcome) {
    if (outcome.status != on) return follower.Settle(outcome);
    // When the owner of a Catch is gone, the original reason is kept. With kOwnerGone in its
    // place, a real failure would never be logged.
    if (!owner) return follower.Reject(on == Outcome::Rejected ? outcome.reason : kOwnerGone);
    if (!Fault::Guard("a promise", "continuation", [&] { handler(outcome, follower); })) follower.Reject(kThrew);
  });
}

void AnyPromise::Always(Callback<> call) const {
  Listen([call = std::move(call)](const Outcome&) { call(); });
}

void AnyPromise::Follow(const AnyPromise& leader) const {
  leader.Listen([follower = *this](const Outcome& outcome) { follower.Settle(outcome); });
}

// If the state can't be attached to the owner, no end would be reported later, so reject now.
void AnyPromise::RejectAtEndOf(Owner owner) const {
  if (!state->AttachTo(owner.Get())) Reject(kOwnerGone);
}

struct detail::PromiseWait::Answer {
  Outcome outcome;
  Waiters waiters;
};

// Set up the wait before listening, because Listen calls back at once if there is an answer
// already. The listener shares only the Answer and doesn't hold the promise, so waiting doesn't
// keep the promise alive.
detail::PromiseWait::PromiseWait(const AnyPromise& promise) : answer(std::make_shared<Answer>()) {
  if (promise.IsPending()) Wait::operator=(Wait(answer->waiters, "Promise"));
  promise.Listen([answer = answer](const Outcome& outcome) {
    answer->outcome = outcome;
    answer->waiters.Release();
  });
}

const Outcome& detail::PromiseWait::Result() const { return answer->outcome; }

// An empty list is answered here, since no listener would do it. A rejected promise isn't counted
// down, so `open` can't reach 0 after it.
Promise<> AllOf(const std::vector<Promise<>>& promises) {
  if (promises.empty()) return Promise<>::Done();
  const Promise<> all;
  const auto open = std::make_shared<size_t>(promises.size());
  for (const Promise<>& promise : promises) {
    promise.Untyped().Listen([all, open](const Outcome& outcome) {
      if (outcome.status == Outcome::Rejected) return all.Reject(outcome.reason);
      if (--*open == 0) all.Resolve();
    });
  }
  return all;
}

// A rejection counts as an answer too. Later answers are dropped by Settle.
Promise<> AnyOf(const std::vector<Promise<>>& promises) {
  const Promise<> first;
  for (const Promise<>& promise : promises) first.Follow(promise);
  return first;
}

// Steps that are resolved at once have already run when this returns.
Promise<> InTurn(Owner owner, std::vector<PromiseStep> steps) {
  const auto turns = std::make_shared<Turns>();
  turns->owner = owner;
  turns->steps = std::move(steps);
  TakeTurns(turns);
  return turns->all;
}

Promise<> InTurn(std::vector<PromiseStep> steps) { return InTurn(Forever(), std::move(steps)); }
