#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "game/shell/audio/AudioEnums.h"

class AudioSource;
struct CharacterAudioClipCollection;
struct EnvironmentAudioClipCollection;
struct GameplayAudioClipCollection;
struct MakeoverCharacterSound;
struct MusicThemeAudioClipCollection;
struct SoundClip;
struct UIAudioClipCollection;

// The game's music and effects, and the player's two switches; what plays through the engine's Audio directly obeys the
// switches too. It lives as long as the process and is made from the template "AudioManager".
//
//   AudioManager::Play(UIAudioClipEnum::CoinsFlying);
//   AudioManager::Instance->StartMusicSmoothly(MusicThemeAudioClipEnum::GameplayMusic);
class AudioManager final : public Component {
 public:
  using Clip = std::shared_ptr<const SoundClip>;
  // For music any negative volume is the default, and none is above 1; for effects exactly this one is full volume.
  static constexpr float kUsualVolume = -1;

  static inline Ref<AudioManager> Instance;

  static void Describe(Description<AudioManager>& type);
  // PlaySFX, if there is a manager.
  template <class Enum>
  static void Play(Enum clipEnum, float volume = kUsualVolume) {
    if (Instance) Instance->PlaySFX(clipEnum, volume);
  }

  static bool MusicOn();
  void SetMusicOn(bool on);
  static bool SFXOn();
  void SetSFXOn(bool on);

  // Listeners are written as for Event.
  template <class O, class F>
  void SubToMusicToggle(const O& owner, F listener) {
    MusicToggleEvent.Add(owner, listener);
  }
  template <class F>
  void UnsubToMusicToggle(Owner owner, F listener) {
    MusicToggleEvent.Remove(owner, listener);
  }
  template <class O, class F>
  void SubToSFXToggle(const O& owner, F listener) {
    SFXToggleEvent.Add(owner, listener);
  }
  template <class F>
  void UnsubToSFXToggle(Owner owner, F listener) {
    SFXToggleEvent.Remove(owner, listener);
  }

  // With music off these do nothing. MapThemeOne always goes to StartLevelScreenMusic.
  void StartMusic(MusicThemeAudioClipEnum clipEnum, float volume = kUsualVolume, bool isLoop = true);
  void StartMusicSmoothly(MusicThemeAudioClipEnum clipEnum, float volume = kUsualVolume, bool isLoop = true);
  // Ignores MapThemeTwo and DialogMusic.
  void ChangeMusic(MusicThemeAudioClipEnum clipEnum, float volume = kUsualVolume, bool isLoop = true);
  void ChangeMusicSmoothly(MusicThemeAudioClipEnum clipEnum, float volume = kUsualVolume, bool isLoop = true);
  void ChangeMusicVolume(float vol);
  void StopMusic();
  // Leaves the map theme alone.
  void StopMusicSmoothly();
  // Starts the theme of the active scene anew; in other scenes the last one.
  void ResumeMusic();
  // The map theme with the ambience of the active area. Muted, it runs on.
  void StartLevelScreenMusic();
  void MuteLevelScreenMusic();
  Clip GetMusicThemeAudioClip(MusicThemeAudioClipEnum clipEnum) const;
  float ClipLength(MusicThemeAudioClipEnum clipEnum) const;
  static float Volume(float value, float defaultAmount);

  void PlaySFX(UIAudioClipEnum clipEnum, float volume = kUsualVolume);
  void PlaySFX(GameplayAudioClipEnum clipEnum, float volume = kUsualVolume);
  void PlaySFX(EnvironmentAudioClipEnum clipEnum, float volume = kUsualVolume);
  // Of a make-over's character.
  void PlaySFX(std::string_view clipEnum, float volume = kUsualVolume);
  // Of the story's characters.
  void PlaySFX(std::string_view clipEnum, bool random, float volume);
  void PlayDirectSFX(const Clip& clip, float volume = kUsualVolume, bool canLoop = false);
  // The delay is real time.
  void PlayMapAUDIO(AudioTags clipEnum, float DelayInPlay = 0, float volume = kUsualVolume, bool canLoop = false);
  // StopSFXSound and StopUISFXSound do not reach what plays on an extra source, because the pool was busy.
  void StopSFXSound(AudioTags clip);
  void StopUISFXSound(UIAudioClipEnum clip);
  void StopDirectPlaySFXSound(const Clip& clip);
  void StopAllSfx();
  Clip GetAudioClip(UIAudioClipEnum clipEnum) const;

  // While a task is skipped, no effect but TaskComplete plays.
  static bool IsSkipRunning();
  bool IsTaskCompleteSound(const Clip& clip) const;
  static bool IsAssetBundleAreaAndDownloadedArea(int AreaID);
  float DefaultMusicValue() const { return m_musicDefaultVolume; }
  float DefaultSFXValue() const { return m_sfxDefaultVolume; }

  void OnCreated() override;
  void OnUpdate() override { MuteBuses(); }

  Event<bool> MusicToggleEvent;
  Event<bool> SFXToggleEvent;
  // From the end of the map theme's fade-in to the end of its fade-out.
  bool IsLevelScreenMusicStarted = false;
  // What ResumeMusic plays in the level scene.
  MusicThemeAudioClipEnum levelTheme = MusicThemeAudioClipEnum::GameplayMusic;
  // How many themes the main scene has begun since the start, so that each visit goes on with the next.
  int homeThemesPlayed = 0;

 private:
  using Sources = std::vector<Ref<AudioSource>>;

  void MuteBuses() const;
  bool TakeMusicSource(MusicThemeAudioClipEnum clipEnum);
  void PlayTheme(MusicThemeAudioClipEnum clipEnum, bool isLoop);
  Tween FadeMusic(float volume);
  Tween FadeLevelScreen(float volume);
  void StartAreaAmbience();
  AudioSource& TakeEffectSource();
  Routine ReleaseWhenDone(Ref<AudioSource> source);
  void PlayMapClip(AudioTags clipEnum, float volume, bool canLoop);

  std::shared_ptr<UIAudioClipCollection> m_uiAudioClips;
  std::shared_ptr<GameplayAudioClipCollection> m_gameplayAudioClips;
  std::shared_ptr<MakeoverCharacterSound> m_makeoverAudioClips;
  std::shared_ptr<CharacterAudioClipCollection> m_characterAudioClips;
  std::shared_ptr<EnvironmentAudioClipCollection> m_environmentAudioClips;
  std::shared_ptr<MusicThemeAudioClipCollection> m_musicThemeAudioClips;
  Ref<AudioSource> m_musicSource;
  Ref<AudioSource> m_levelScreenMusic;
  Sources m_sfxSources;
  Sources m_tempSources;
  float m_sfxDefaultVolume = 1;
  float m_musicDefaultVolume = 0.5f;

  Tween musicFade;
  Tween levelScreenFade;
  Tween effectsFade;
  // What was asked for last, also while a fade is on its way there.
  bool levelScreenWanted = false;
};
