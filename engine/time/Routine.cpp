/*
 * Links C++ coroutines to the Coroutine objects that drive them. Calling a routine creates its
 * Coroutine, which the returned Routine holds and deletes unless it has been moved on. What a
 * routine awaits reaches that Coroutine through the promise. Running sees it only through a
 * Handle, which may be empty, so its methods check that first.
 */
#include "engine/time/Routine.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Coroutine.h"

Routine Routine::promise_type::get_return_object() {
  coroutine = new Coroutine(std::coroutine_handle<promise_type>::from_promise(*this), self);
  return Routine(coroutine);
}

std::suspend_always Routine::promise_type::initial_suspend(std::source_location place) {
  // The language calls get_return_object before initial_suspend, so `coroutine` is already set
  // here.
  coroutine->SetSignature(place.function_name());
  return {};
}

void Routine::promise_type::unhandled_exception() { coroutine->Fail(); }

void Routine::promise_type::Await(const Wait& wait) { coroutine->Await(wait); }

Routine& Routine::operator=(Routine&& other) noexcept {
  // The old coroutine goes to `other`, whose destructor deletes it.
  std::swap(coroutine, other.coroutine);
  return *this;
}

Routine::~Routine() { delete coroutine; }

void Routine::await_suspend(std::coroutine_handle<promise_type> outer) {
  outer.promise().Await(Coroutine::Nested(*this));
}

bool Running::IsRunning() const { return coroutine && !static_cast<Coroutine*>(coroutine.Get())->IsStopped(); }

void Running::Stop() const {
  if (coroutine) static_cast<Coroutine*>(coroutine.Get())->Stop();
}

Wait Running::operator co_await() const {
  return IsRunning() ? static_cast<Coroutine*>(coroutine.Get())->UntilEnd() : Wait();
}

Running RunFor(Owner owner, Routine routine) { return Coroutine::Start(std::move(routine), owner.Get(), nullptr); }

void StopAllOf(Owner owner) { Coroutine::StopHostedBy(owner); }

Running Component::Run(Routine routine) {
  return Coroutine::Start(std::move(routine), object ? this : nullptr, object);
}

Running Component::RunAlways(Routine routine) { return RunFor(this, std::move(routine)); }

void Component::StopAll() { StopAllOf(this); }
