#pragma once

#include "engine/audio/SoundClip.h"

class Component;
class Particles;

// Plays sounds and particle effects in hands-on tasks. All functions ignore a sound or effect that is null.
namespace TaskEffects {

void Play(const SoundClipPtr& clip, bool loop = false);
void Stop(const SoundClipPtr& clip);
// Plays the sound `cycles` times in a row, rounded down but at least once. If `cycles` is infinite, plays it only once.
void Repeat(Component& owner, const SoundClipPtr& clip, float cycles);

// Switches the effect's object on and plays the effect. If it is already playing, it goes on without a break.
void Start(Particles* burst);
// Stops a looping effect after one more loop.
void LetRunOut(Particles* burst);

}  // namespace TaskEffects

// The sound of a tool that rubs. It starts again only when it has ended or the finger has been lifted. If a
// neighbouring stain plays the same sound, this one stays silent until that has ended.
class RubbingSound {
 public:
  void PlayAudio(const SoundClipPtr& clip);
  void OnRelease() { IsAudioPlayedOnce = false; }

 private:
  bool IsAudioPlayedOnce = false;
  double ClipEndTime = 0;
};
