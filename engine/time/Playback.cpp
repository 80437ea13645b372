/*
 * Treats a playback as done as soon as its Animator awaits another serial number.
 */
#include "engine/time/Playback.h"

#include "engine/time/Animator.h"

Playback::Playback(Animator& animator, uint32_t serial) : animator(&animator), serial(serial) {}

bool Playback::IsDone() const { return serial == 0 || !animator || animator->awaited != serial; }

const Playback& Playback::OnEnd(Callback<> callback) const {
  if (IsDone()) {
    callback();
  } else {
    // Read this before the callback is moved from.
    const uint32_t use = callback.Life().Use();
    animator->waiters.push_back({std::move(callback), use});
  }
  return *this;
}
