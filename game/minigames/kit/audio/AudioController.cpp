/*
 * Plays sounds and music through a pool of voices, each an audio source with its bookkeeping,
 * behind static functions that share one instance. A request goes through Prepare, which has
 * TakeVoice find or add an idle voice and then loads the clip. The plain calls start the source
 * and forget it, while the "smart" ones wrap it in an AudioCase that the caller can stop or fade.
 * Custom voices are set aside for one caller and skipped by the pool until they are released.
 * Initialise must run before the functions that use the instance.
 */
#include "game/minigames/kit/audio/AudioController.h"

#include <algorithm>

#include "engine/audio/AudioSource.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/time/Clock.h"
#include "game/minigames/kit/helpers/CoreExtensions.h"
#include "game/minigames/kit/save/PrefsSettings.h"
#include "game/minigames/kit/tween/Tween.h"
#include "game/minigames/kit/tween/TweenShortcuts.h"

namespace tilematch {

void AudioController::Initialise(const std::optional<AudioSettings>& settings, GameObject& targetSceneObject) {
  if (!settings) {
    return Log::Error(
        "[AudioController]: Audio Settings is NULL! Please assign audio settings scriptable on Audio Controller "
        "script.");
  }
  instance = &targetSceneObject.Add<AudioController>();
  instance->settings = *settings;
  // These voices are only a start. TakeVoice adds more when all are busy, and the pool never
  // shrinks.
  for (int i = 0; i < AUDIO_SOURCES_AMOUNT; ++i) instance->AddVoice();
  instance->volume = PrefsSettings::GetFloat(PrefsSettings::Key::Volume);
  Tween::InvokeCoroutine(instance->SweepMinDelays());
}

std::vector<SoundClipPtr> AudioController::MusicAudioClips() {
  if (!GetMusic().gameMusic) return {};
  // Without a music clip the list is empty, and PlayRandomMusic then does nothing instead of
  // logging an error.
  return {GetMusic().gameMusic};
}

void AudioController::PlaySound(const SoundClipPtr& clip, float volumePercentage, float pitch, float minDelay) {
  // Only calls with a delay read or fill the queue, so a call without one plays even while the
  // clip is blocked. Clips are compared by the hash of their name, so two clips with the same name
  // block each other.
  if (clip && minDelay > 0) {
    const int hash = StableHash(clip->name);
    if (std::ranges::count(instance->minDelayQueue, hash, &AudioMinDelayData::audioHash)) return;
    // The entry blocks until SweepMinDelays removes it. A clip played at 10 s with a `minDelay` of
    // 0.5 gets an enableTime of 10.5 and is free again at the first sweep from then on.
    instance->minDelayQueue.push_back({hash, Clock::SinceScene() + minDelay});
  }
  if (AudioSource* const source = Prepare(clip, AudioType::Sound, volumePercentage, pitch)) source->Play();
}

void AudioController::PlayMusic(const SoundClipPtr& clip, float volumePercentage) {
  if (AudioSource* const source = Prepare(clip, AudioType::Music, volumePercentage, 1)) source->Play();
}

void AudioController::PlayRandomMusic() {
  const std::vector<SoundClipPtr> clips = MusicAudioClips();
  if (!clips.empty()) PlayMusic(CoreExtensions::GetRandomItem(clips));
}

std::shared_ptr<AudioCase> AudioController::PlaySmartMusic(const SoundClipPtr& clip, float volumePercentage,
                                                           float pitch) {
  return PlaySmart(Prepare(clip, AudioType::Music, volumePercentage, pitch), AudioType::Music);
}

std::shared_ptr<AudioCase> AudioController::PlaySmartSound(const SoundClipPtr& clip, float volumePercentage,
                                                           float pitch) {
  return PlaySmart(Prepare(clip, AudioType::Sound, volumePercentage, pitch), AudioType::Sound);
}

void AudioController::StopSound(AudioSource& source, float fadeTime) {
  if (fadeTime <= 0) return source.Stop();
  // The fade leaves the source at volume 0. TakeVoice sets the volume again before the voice is
  // reused.
  DOVolume(source, 0, fadeTime)->OnComplete({&source, &AudioSource::Stop});
}

// Custom voices that were taken without autoRelease keep playing after all three calls.
void AudioController::ReleaseStreams() {
  ReleaseMusic();
  ReleaseSounds();
  ReleaseCustomStreams();
}

void AudioController::ReleaseCustomStreams() {
  for (Voice& voice : instance->audioSources) {
    if (!voice.isCustom || !voice.autoRelease) continue;
    voice.source->Stop();
    voice.isCustom = false;
  }
}

std::shared_ptr<AudioCase> AudioController::GetCustomSource(bool autoRelease, AudioType audioType) {
  // Use this reference at once: a later AddVoice can grow the vector and move its elements.
  Voice& voice = instance->TakeVoice(audioType);
  voice.isCustom = true;
  voice.autoRelease = autoRelease;
  return std::make_shared<AudioCase>(*voice.source, audioType);
}

void AudioController::ReleaseCustomSource(AudioCase& audioCase, float fadeTime) {
  StopSound(*audioCase.source, fadeTime);
  for (Voice& voice : instance->audioSources) {
    // The voice may still be fading here. While it plays, TakeVoice passes over it, although it is
    // no longer custom.
    if (voice.source == audioCase.source) voice.isCustom = false;
  }
}

void AudioController::SetVolume(float volume) {
  instance->volume = volume;
  for (const Voice& voice : instance->audioSources) voice.source->SetVolume(volume);
  PrefsSettings::SetFloat(PrefsSettings::Key::Volume, volume);
  OnVolumeChanged.Raise(volume);
}

// Returns the player's switch for vibration, as it was when the scene was loaded.
bool AudioController::IsVibrationEnabled() { return instance && PrefsSettings::GetBool(PrefsSettings::Key::Vibration); }

// Returns a source that is set up but not started, or null if there is no clip. Each caller checks
// for null.
AudioSource* AudioController::Prepare(const SoundClipPtr& clip, AudioType type, float volumePercentage, float pitch) {
  if (!clip) {
    Log::Error("[AudioController]: Audio clip is null");
    return nullptr;
  }
  AudioSource& source = *instance->TakeVoice(type).source;
  source.SetClip(clip);
  // With a volume of 0.8 and a volumePercentage of 0.5, the source plays at 0.4.
  source.SetVolume(instance->volume * volumePercentage);
  source.SetPitch(pitch);
  return &source;
}

// The caller may drop the result, because the routine started by Play holds its own pointer. For a
// missing clip the result is null.
std::shared_ptr<AudioCase> AudioController::PlaySmart(AudioSource* source, AudioType type) {
  if (!source) return nullptr;
  const auto audioCase = std::make_shared<AudioCase>(*source, type);
  audioCase->Play();
  return audioCase;
}

void AudioController::Release(AudioType type) {
  for (const Voice& voice : instance->audioSources) {
    // A custom voice belongs to its caller, so it is left alone here.
    if (voice.type == type && !voice.isCustom) voice.source->Stop();
  }
}

void AudioController::SetVolumeOf(AudioType type, float volume) {
  for (const Voice& voice : instance->audioSources) {
    if (voice.type == type) voice.source->SetVolume(volume);
  }
}

AudioController::Voice& AudioController::AddVoice() {
  return audioSources.emplace_back(Voice{&Object().Add<AudioSource>()});
}

// Takes the first voice that is neither custom nor playing. Its settings are then reset, because
// the last user may have left it muted, faded or at another pitch. Music loops, sounds don't.
AudioController::Voice& AudioController::TakeVoice(AudioType type) {
  const auto isIdle = [](const Voice& voice) { return !voice.isCustom && !voice.source->IsPlaying(); };
  const auto idle = std::ranges::find_if(audioSources, isIdle);
  Voice& voice = idle != audioSources.end() ? *idle : AddVoice();
  voice.type = type;
  voice.source->SetClip(SoundClipPtr());
  voice.source->SetVolume(volume);
  voice.source->SetLoop(type == AudioType::Music);
  voice.source->SetPitch(1);
  voice.source->SetMuted(false);
  return voice;
}

// Removes expired entries ten times a second, for as long as the routine runs. Without it, a clip
// played once with a delay would stay blocked.
Routine AudioController::SweepMinDelays() {
  constexpr double kSweepSeconds = 0.1;
  while (true) {
    co_await Seconds(kSweepSeconds);
    std::erase_if(minDelayQueue,
                  [](const AudioMinDelayData& entry) { return entry.enableTime <= Clock::SinceScene(); });
  }
}

}  // namespace tilematch
