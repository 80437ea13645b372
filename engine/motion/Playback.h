#pragma once

#include <cstdint>

#include "engine/objects/Callback.h"
#include "engine/time/Wait.h"

class Animator;

// One playing of a state, from Animator::Play. A routine may `co_await` it.
// It ends with its clip (a loop never does), when another state replaces it, and when the object is deactivated,
// given back or destroyed.
class Playback {
 public:
  Playback() = default;

  // False when nothing was played; it has ended already then.
  explicit operator bool() const { return serial != 0; }
  bool IsDone() const;

  // Runs once, inside the call that ends the playback; at once when it has ended. Like a delayed call it is dropped
  // when its owner's use ends.
  template <class O, class F>
  const Playback& OnEnd(const O& owner, F call) const {
    return OnEnd(Callback<>(owner, std::move(call)));
  }
  const Playback& OnEnd(Callback<> callback) const;
  Wait operator co_await() const;

 private:
  friend class Animator;
  Playback(Animator& animator, uint32_t serial);

  Ref<Animator> animator;
  uint32_t serial = 0;
};
