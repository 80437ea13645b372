#include "game/minigames/kit/audio/AudioCase.h"

#include "engine/audio/AudioSource.h"
#include "game/minigames/kit/tween/Tween.h"
#include "game/minigames/kit/tween/TweenCase.h"
#include "game/minigames/kit/tween/TweenShortcuts.h"

namespace tilematch {

void AudioCase::Play() {
  Stop();
  source->Play();
  endCoroutine = Tween::InvokeCoroutine(AwaitEnd());
}

void AudioCase::Stop() {
  endCoroutine.Stop();
  if (source) source->Stop();
}

void AudioCase::FadeOut(float value, float time, bool stop) {
  const TweenPtr fade = DOVolume(*source, value, time);
  if (stop) fade->OnComplete({this, &AudioCase::Stop})->OnComplete({source, &AudioSource::Stop});
}

void AudioCase::FadeIn(float value, float time) { DOVolume(*source, value, time); }

Routine AudioCase::AwaitEnd() {
  do {
    co_await ::NextFrame();
  } while (source && source->IsPlaying());
  onAudioEnded();
}

}  // namespace tilematch
