/*
 * A playback is current while the animator's awaited number equals its serial. Until then changes,
 * callbacks and routines wait in the animator's list; afterwards they go ahead at once.
 */
#include "engine/motion/Playback.h"

#include "engine/motion/Animator.h"

Playback::Playback(Animator& animator, uint32_t serial) : animator(&animator), serial(serial) {}

bool Playback::IsDone() const { return serial == 0 || !animator || animator->awaited != serial; }

const Playback& Playback::OnEnd(Callback<> callback) const {
  if (IsDone()) {
    callback();
  } else {
    // The number noted now must still match at the end, so that an owner reused from its pool
    // isn't called.
    animator->waiters.Add({Forever(), [callback, use = callback.Life().UseNumber()] {
                             if (callback.Life().UseNumber() == use) callback();
                           }});
  }
  return *this;
}

Wait Playback::operator co_await() const { return IsDone() ? Wait() : Wait(animator->waiters, "Playback"); }
