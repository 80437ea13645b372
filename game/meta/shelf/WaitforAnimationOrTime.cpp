/*
 * Raises the skip-button delegate with true at the start and with false when the wait is over.
 * OnDisabled raises false as well, so the button isn't left disabled if this object is switched
 * off before the wait ends.
 */
#include "game/meta/shelf/WaitforAnimationOrTime.h"

#include "engine/motion/Animator.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "game/core/services/GameDelegates.h"

REGISTER(WaitforAnimationOrTime);

void WaitforAnimationOrTime::Describe(Description<WaitforAnimationOrTime>& type) {
  type.Field("legacyAnimation", &WaitforAnimationOrTime::legacyAnimation)
      .Field("animationName", &WaitforAnimationOrTime::animationName)
      .Field("TimeOut", &WaitforAnimationOrTime::TimeOut);
}

void WaitforAnimationOrTime::OnStart() { Run(RefuseSkip()); }

void WaitforAnimationOrTime::OnDisabled() { GameDelegates::Raise_OnSpineSkipButtonInterectionStateChange(false); }

Routine WaitforAnimationOrTime::RefuseSkip() {
  GameDelegates::Raise_OnSpineSkipButtonInterectionStateChange(true);
  const bool hasClip = legacyAnimation && !animationName.empty();
  const Playback clip = hasClip ? legacyAnimation->Play(animationName) : Playback();
  const double end = Clock::Now() + TimeOut;
  // Without an animator or a clip name, only the timeout ends the wait. With a clip of 3 seconds
  // and a TimeOut of 10, it ends after 3.
  co_await Until([&] { return Clock::Now() >= end || (hasClip && clip.IsDone()); });
  GameDelegates::Raise_OnSpineSkipButtonInterectionStateChange(false);
}
