#pragma once

#include <memory>

#include "engine/audio/AudioSource.h"
#include "engine/objects/Ref.h"
#include "engine/objects/Tracked.h"
#include "engine/time/Routine.h"
#include "game/minigames/kit/audio/AudioSettings.h"
#include "game/minigames/kit/helpers/SimpleCallback.h"

namespace tilematch {

enum class AudioType { Music, Sound };

// A sound that is playing, for callers that want to stop or fade it.
class AudioCase final : public Tracked, public std::enable_shared_from_this<AudioCase> {
 public:
  AudioCase(AudioSource& source, AudioType type) : source(&source), type(type) {}

  void Play();
  void Stop();
  void FadeOut(float value, float time, bool stop = false);
  void FadeIn(float value, float time);
  // `callback` runs when the clip has played to its end. It doesn't run after Stop.
  void OnComplete(SimpleCallback callback) { onAudioEnded = std::move(callback); }

  const Ref<AudioSource> source;
  const AudioType type;

 private:
  // Waits until the clip has ended. The argument keeps this object alive, even if the caller has dropped it.
  static Routine AwaitEnd(std::shared_ptr<AudioCase> playing);

  SimpleCallback onAudioEnded;
  Running endCoroutine;
};

}  // namespace tilematch
