#pragma once

#include <memory>
#include <string>

#include "engine/objects/Event.h"
#include "engine/time/Wait.h"

struct SkeletonAnimation;

// One playing of an animation on a SkeletonView. A pointer is good within the frame; keep a Ref, which reads none
// once the track has been replaced or cleared.
class Track final : public Tracked {
 public:
  const std::string& Name() const { return name; }
  // 0 for an animation that the skeleton does not know.
  float Length() const;
  int Index() const { return index; }
  // The animation does not loop and has come to its end.
  bool IsFinished() const { return finished; }

  // At the end of every loop. Tracks may be set and cleared in it.
  template <class O, class F>
  Track* OnComplete(const O& owner, F handler) {
    completed.Add(owner, std::move(handler));
    return this;
  }
  // Once, however it ends: finished, replaced, cleared, or with its view. A routine may `co_await *track` for the same.
  template <class O, class F>
  Track* OnEnd(const O& owner, F handler) {
    Callback<> callback(owner, std::move(handler));
    HasEnded() ? callback() : waiters.Add(std::move(callback));
    return this;
  }
  Wait operator co_await() { return HasEnded() ? Wait() : Wait(waiters, "Track"); }

  // Seconds into this loop. Setting it skips the events between.
  float time = 0;
  bool loop = false;
  float speed = 1;
  // Seconds in which it takes over from the pose before.
  float mix = 0;
  // The track keeps its last pose also while other tracks run.
  bool hold = false;

 private:
  friend class SkeletonView;
  using Tracked::EndLife;

  bool HasEnded() const { return finished || !IsAlive(); }
  bool Loops() const;

  std::string name;
  // The animation keeps its skeleton alive. None when unknown.
  std::shared_ptr<const SkeletonAnimation> animation;
  int index = 0;
  uint32_t serial = 0;
  int64_t startFrame = 0;
  // `time` as the view has left it, and the first event that has not been raised.
  float knownTime = 0;
  size_t nextEvent = 0;
  bool finished = false;
  Event<> completed;
  Waiters waiters;
};
