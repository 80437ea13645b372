/*
 * Wraps the audio manager and particle effects for hands-on tasks, and uses tweens to time
 * repeated sounds and the end of loops. RubbingSound adds a small state per tool, so that calls in
 * quick succession don't restart its clip.
 */
#include "game/meta/makeover/interactions/TaskEffects.h"

#include "engine/audio/Audio.h"
#include "engine/draw/Burst.h"
#include "engine/draw/Particles.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "game/core/services/DebugClass.h"
#include "game/shell/audio/AudioManager.h"

void TaskEffects::Play(const SoundClipPtr& clip, bool loop) {
  if (AudioManager::Instance) AudioManager::Instance->PlayDirectSFX(clip, AudioManager::kUsualVolume, loop);
}

void TaskEffects::Stop(const SoundClipPtr& clip) {
  if (clip && AudioManager::Instance) AudioManager::Instance->StopDirectPlaySFXSound(clip);
}

void TaskEffects::Repeat(Component& owner, const SoundClipPtr& clip, float cycles) {
  if (!clip) return;
  // Check before the cast, because converting infinity or NaN to int is undefined. 2.7 cycles give
  // 2, and 0.4 give 1.
  const int count = std::isfinite(cycles) ? int(std::max(cycles, 1.0f)) : 1;
  Tween::Sequence(owner).Call([clip] { Play(clip); }).Interval(clip->length).SetLoops(count);
}

void TaskEffects::Start(Particles* burst) {
  if (!burst) return;
  burst->Object().SetActive(true);
  if (!burst->IsEmitting()) burst->Play();
}

void TaskEffects::LetRunOut(Particles* burst) {
  if (!burst || !burst->GetBurst()) return;
  float round = 0;
  for (const auto& emitter : burst->GetBurst()->emitters) {
    // The longest looping emitter sets the wait: loops that end at 1.5 and 2 seconds stop the
    // effect after 2. If none loops, no stop is scheduled.
    if (emitter.loop) round = std::max(round, emitter.End());
  }
  if (round > 0) Tween::After(burst, round, [burst] { burst->Stop(); }).SetScaled();
}

void RubbingSound::PlayAudio(const SoundClipPtr& clip) {
  if (!clip) return;
  const bool ownIsHeard = Clock::Now() <= ClipEndTime;
  // Until this tool's own clip has run out, only OnRelease allows a restart. After that, the clip
  // waits only while a sound of the same name is playing.
  if (ownIsHeard ? IsAudioPlayedOnce : Audio::IsPlaying(clip->name)) return;
  IsAudioPlayedOnce = true;
  ClipEndTime = Clock::Now() + clip->length;
  DebugClass::DebugNormalMessage("PlayAudio[", Clock::Now(), ", ", ClipEndTime, "]:", clip->name);
  TaskEffects::Play(clip);
}
