/*
 * Runs a routine that waits `firstWait` seconds and then alternates between playing the sound and
 * waiting `repetWait` seconds. StartSound launches it, either when called from outside or from
 * OnEnabled if `playOnEnable` is set.
 */
#include "game/shell/shelf/PlayReapingSoundAfterDelay.h"

#include "engine/time/Routine.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(PlayReapingSoundAfterDelay);

void PlayReapingSoundAfterDelay::Describe(Description<PlayReapingSoundAfterDelay>& type) {
  type.Field("repetWait", &PlayReapingSoundAfterDelay::repetWait)
      .Field("firstWait", &PlayReapingSoundAfterDelay::firstWait)
      .Field("soundToPlay", &PlayReapingSoundAfterDelay::soundToPlay)
      .Field("playOnEnable", &PlayReapingSoundAfterDelay::playOnEnable)
      .Call("StartSound", &PlayReapingSoundAfterDelay::StartSound);
}

void PlayReapingSoundAfterDelay::StartSound() { Run(Repeat()); }

void PlayReapingSoundAfterDelay::OnEnabled() {
  if (playOnEnable) StartSound();
}

Routine PlayReapingSoundAfterDelay::Repeat() {
  co_await UnscaledSeconds(firstWait);
  // The loop has no exit of its own. With the default pauses, sounds come about 3, 4 and 5 seconds
  // after the start, and so on.
  while (true) {
    AudioManager::Play(soundToPlay);
    co_await UnscaledSeconds(repetWait);
  }
}
