#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/audio/SoundClip.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/time/Routine.h"
#include "game/minigames/kit/audio/AudioCase.h"
#include "game/minigames/kit/audio/AudioSettings.h"

class AudioSource;
class GameObject;

namespace tilematch {

// Plays the kit's sounds and music on audio sources that it reuses. They stop when its object is destroyed. The
// player's switches for sound and music also apply here.
class AudioController final : public Component {
 public:
  static constexpr int AUDIO_SOURCES_AMOUNT = 4;
  static inline Event<float> OnVolumeChanged;

  static void Initialise(const std::optional<AudioSettings>& settings, GameObject& targetSceneObject);
  static bool IsAudioModuleEnabled() { return instance; }
  static bool IsVibrationModuleEnabled() { return instance; }
  static const Sounds& GetSounds() { return instance->settings.sounds; }
  static const Music& GetMusic() { return instance->settings.music; }
  static std::vector<SoundClipPtr> MusicAudioClips();

  // With a `minDelay`, the same clip isn't played again for that many seconds.
  static void PlaySound(const SoundClipPtr& clip, float volumePercentage = 1, float pitch = 1, float minDelay = 0);
  static void PlayButtonSound() { PlaySound(GetSounds().buttonSound); }
  static void PlayMusic(const SoundClipPtr& clip, float volumePercentage = 1);
  static void PlayRandomMusic();
  static std::shared_ptr<AudioCase> PlaySmartMusic(const SoundClipPtr& clip, float volumePercentage = 1,
                                                   float pitch = 1);
  static std::shared_ptr<AudioCase> PlaySmartSound(const SoundClipPtr& clip, float volumePercentage = 1,
                                                   float pitch = 1);

  static void StopSound(AudioSource& source, float fadeTime = 0);
  static void StopMusic(AudioSource& source, float fadeTime = 0) { StopSound(source, fadeTime); }
  static void StopStream(AudioCase& audioCase, float fadeTime = 0) { audioCase.FadeOut(0, fadeTime, true); }
  static void ReleaseStreams();
  static void ReleaseMusic() { Release(AudioType::Music); }
  static void ReleaseSounds() { Release(AudioType::Sound); }
  static void ReleaseCustomStreams();
  // Returns a source that nothing else plays on until ReleaseCustomSource is called. With `autoRelease`,
  // ReleaseCustomStreams releases it too.
  static std::shared_ptr<AudioCase> GetCustomSource(bool autoRelease, AudioType audioType = AudioType::Sound);
  static void ReleaseCustomSource(AudioCase& audioCase, float fadeTime = 0);

  static void SetVolume(float volume);
  static float GetVolume() { return instance->volume; }
  // These two change the volume of what is playing now, not of later sounds.
  static void SetSoundsVolume(float volume) { SetVolumeOf(AudioType::Sound, volume); }
  static void SetMusicVolume(float volume) { SetVolumeOf(AudioType::Music, volume); }
  static bool IsVibrationEnabled();

 private:
  struct Voice {
    Ref<AudioSource> source;
    AudioType type = AudioType::Sound;
    bool isCustom = false;
    bool autoRelease = false;
  };
  struct AudioMinDelayData {
    int audioHash = 0;
    double enableTime = 0;
  };

  static AudioSource* Prepare(const SoundClipPtr& clip, AudioType type, float volumePercentage, float pitch);
  static std::shared_ptr<AudioCase> PlaySmart(AudioSource* source, AudioType type);
  static void Release(AudioType type);
  static void SetVolumeOf(AudioType type, float volume);
  Voice& AddVoice();
  Voice& TakeVoice(AudioType type);
  Routine SweepMinDelays();

  static inline Ref<AudioController> instance;
  AudioSettings settings;
  std::vector<Voice> audioSources;
  std::vector<AudioMinDelayData> minDelayQueue;
  float volume = 1;
};

}  // namespace tilematch
