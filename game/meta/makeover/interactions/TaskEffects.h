#pragma once

#include "engine/audio/SoundClip.h"

class Component;
class Particles;

// Sounds and bursts of hands-on tasks. All of them pass over what is not set.
namespace TaskEffects {

void Play(const SoundClipPtr& clip, bool loop = false);
void Stop(const SoundClipPtr& clip);
// One after the other, the whole part of `cycles` times; at least once, and never without end.
void Repeat(Component& owner, const SoundClipPtr& clip, float cycles);

// Switches its object on; one that emits already goes on as it is.
void Start(Particles* burst);
// A burst that loops ends with one more round.
void LetRunOut(Particles* burst);

}  // namespace TaskEffects

// The sound of a tool at work: it starts again only when it has ended, or after the finger has lifted. A stain
// keeps quiet while the same sound of its neighbour lasts.
class RubbingSound {
 public:
  void PlayAudio(const SoundClipPtr& clip);
  void OnRelease() { IsAudioPlayedOnce = false; }

 private:
  bool IsAudioPlayedOnce = false;
  double ClipEndTime = 0;
};
