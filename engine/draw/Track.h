#pragma once

#include <memory>
#include <string>

#include "engine/objects/Event.h"
#include "engine/time/Wait.h"

struct SkeletonAnimation;

// An animation that plays on a SkeletonView. A pointer to it is valid only within the frame. To keep it for longer, use
// a Ref, which becomes null when the track is replaced or cleared.
class Track final : public Tracked {
 public:
  const std::string& Name() const { return name; }
  // Returns 0 if the skeleton doesn't have the animation.
  float Length() const;
  int Index() const { return index; }
  // Whether the animation has come to its end. Always false for a loop.
  bool IsFinished() const { return finished; }

  // Calls the handler when the animation ends or completes a loop. The handler may play and clear tracks.
  template <class O, class F>
  Track* OnComplete(const O& owner, F handler) {
    completed.Add(owner, std::move(handler));
    return this;
  }
  // Calls the handler once, when the animation has ended, or when the track is replaced, cleared or destroyed with its
  // view. If that has already happened, calls it at once. In a routine, `co_await *track` waits for the same.
  template <class O, class F>
  Track* OnEnd(const O& owner, F handler) {
    Callback<> callback(owner, std::move(handler));
    HasEnded() ? callback() : waiters.Add(std::move(callback));
    return this;
  }
  Wait operator co_await() { return HasEnded() ? Wait() : Wait(waiters, "Track"); }

  // Seconds since the start of the animation, or of the current loop. If you set it, the events between the old and the
  // new time are skipped.
  float time = 0;
  bool loop = false;
  float speed = 1;
  // How many seconds the skeleton takes to move from its previous pose into this animation.
  float mix = 0;
  // If true, the animation's last pose stays after its end, even if other tracks run. If false, its bones then return
  // to the setup pose.
  bool hold = false;

 private:
  friend class SkeletonView;
  using Tracked::EndLife;

  bool HasEnded() const { return finished || !IsAlive(); }
  bool Loops() const;

  std::string name;
  // Also keeps the skeleton alive, to which the animation belongs. Null if the skeleton doesn't have the animation.
  std::shared_ptr<const SkeletonAnimation> animation;
  int index = 0;
  uint32_t serial = 0;
  int64_t startFrame = 0;
  // The value that the view last gave to `time`. If `time` differs, other code has set it.
  float knownTime = 0;
  // The index of the first event that has not been raised.
  size_t nextEvent = 0;
  bool finished = false;
  Event<> completed;
  Waiters waiters;
};
