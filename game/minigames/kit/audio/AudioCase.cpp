/*
 * Runs one clip on an audio source and reports its end. Play starts the source along with a
 * routine that checks it once a frame; Stop ends both. The fades only change the volume of the
 * source.
 */
#include "game/minigames/kit/audio/AudioCase.h"

#include <utility>

#include "engine/audio/AudioSource.h"
#include "game/minigames/kit/tween/Tween.h"
#include "game/minigames/kit/tween/TweenCase.h"
#include "game/minigames/kit/tween/TweenShortcuts.h"

namespace tilematch {

void AudioCase::Play() {
  Stop();
  source->Play();
  // shared_from_this needs a std::shared_ptr that already owns this object, and throws
  // std::bad_weak_ptr without one.
  endCoroutine = Tween::InvokeCoroutine(AwaitEnd(shared_from_this()));
}

void AudioCase::Stop() {
  if (source) source->Stop();
  // This line must come last: the routine may hold the only pointer to this object.
  std::exchange(endCoroutine, {}).Stop();
}

void AudioCase::FadeOut(float value, float time, bool stop) {
  const TweenPtr fade = DOVolume(*source, value, time);
  if (stop) fade->OnComplete({this, &AudioCase::Stop})->OnComplete({source, &AudioSource::Stop});
}

void AudioCase::FadeIn(float value, float time) { DOVolume(*source, value, time); }

Routine AudioCase::AwaitEnd(std::shared_ptr<AudioCase> playing) {
  // The wait comes before the first check, so the callback can't run inside Play. A source that
  // has been destroyed counts as ended too.
  do {
    co_await ::NextFrame();
  } while (playing->source && playing->source->IsPlaying());
  playing->onAudioEnded();
}

}  // namespace tilematch
