#pragma once

#include <cstdint>

#include "engine/objects/Callback.h"
#include "engine/time/Wait.h"

class Animator;

// One run of a state. Animator::Play returns it, and a routine can `co_await` its end.
// It ends when the clip has finished (a loop never does), when the animator plays another state or is stopped, and when
// the object is deactivated, returned to its pool or destroyed.
class Playback {
 public:
  Playback() = default;

  // False if nothing was played. IsDone is then true.
  explicit operator bool() const { return serial != 0; }
  bool IsDone() const;

  // Calls the function once, when the playback ends, or at once if it has already ended. Doesn't call it if the owner
  // has been destroyed or returned to its pool by then.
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
