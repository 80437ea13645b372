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

// Plays the music and the sound effects, and has the player's two switches for them. The switches also mute sounds that
// are played directly with the engine's Audio. This object lives as long as the process. It is made from the template
// "AudioManager".
//
//   AudioManager::Play(UIAudioClipEnum::CoinsFlying);
//   AudioManager::Instance->StartMusicSmoothly(MusicThemeAudioClipEnum::GameplayMusic);
class AudioManager final : public Component {
 public:
  using Clip = std::shared_ptr<const SoundClip>;
  // The usual volume: 1 for effects, and m_musicDefaultVolume for music. For music, any other negative value means the
  // same, and values above 1 count as 1.
  static constexpr float kUsualVolume = -1;

  static inline Ref<AudioManager> Instance;

  static void Describe(Description<AudioManager>& type);
  // Calls PlaySFX if there is an AudioManager.
  template <class Enum>
  static void Play(Enum clipEnum, float volume = kUsualVolume) {
    if (Instance) Instance->PlaySFX(clipEnum, volume);
  }

  static bool MusicOn();
  void SetMusicOn(bool on);
  static bool SFXOn();
  void SetSFXOn(bool on);

  // The four functions below take the same arguments as Event::Add and Event::Remove.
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

  // The functions down to ChangeMusicVolume do nothing while music is off. MapThemeOne is always played by
  // StartLevelScreenMusic.
  void StartMusic(MusicThemeAudioClipEnum clipEnum, float volume = kUsualVolume, bool isLoop = true);
  void StartMusicSmoothly(MusicThemeAudioClipEnum clipEnum, float volume = kUsualVolume, bool isLoop = true);
  // Like StartMusic, but ignores MapThemeTwo and DialogMusic. Also ignores MapThemeOne while another theme plays in a
  // loop.
  void ChangeMusic(MusicThemeAudioClipEnum clipEnum, float volume = kUsualVolume, bool isLoop = true);
  void ChangeMusicSmoothly(MusicThemeAudioClipEnum clipEnum, float volume = kUsualVolume, bool isLoop = true);
  void ChangeMusicVolume(float vol);
  void StopMusic();
  // Fades out the music, except the map theme of StartLevelScreenMusic.
  void StopMusicSmoothly();
  // Plays the theme of the active scene from the beginning. In a scene without its own theme, plays the last one.
  void ResumeMusic();
  // Plays the map theme (MapThemeOne) and the background sounds of the active area. MuteLevelScreenMusic only mutes the
  // theme, which goes on silently.
  void StartLevelScreenMusic();
  void MuteLevelScreenMusic();
  Clip GetMusicThemeAudioClip(MusicThemeAudioClipEnum clipEnum) const;
  float ClipLength(MusicThemeAudioClipEnum clipEnum) const;
  static float Volume(float value, float defaultAmount);

  void PlaySFX(UIAudioClipEnum clipEnum, float volume = kUsualVolume);
  void PlaySFX(GameplayAudioClipEnum clipEnum, float volume = kUsualVolume);
  void PlaySFX(EnvironmentAudioClipEnum clipEnum, float volume = kUsualVolume);
  // Plays a sound of the characters in make-overs. Its name is in content/collections/audio/makeover.json.
  void PlaySFX(std::string_view clipEnum, float volume = kUsualVolume);
  // Plays what a guest of the story says. The name is in content/collections/audio/character.json. If `random` is true,
  // plays any of these sounds.
  void PlaySFX(std::string_view clipEnum, bool random, float volume);
  void PlayDirectSFX(const Clip& clip, float volume = kUsualVolume, bool canLoop = false);
  // The delay is in real seconds, so it also passes while the game is paused.
  void PlayMapAUDIO(AudioTags clipEnum, float DelayInPlay = 0, float volume = kUsualVolume, bool canLoop = false);
  // StopSFXSound and StopUISFXSound only stop sounds that play on the ten usual sources. If all ten are busy, a sound
  // gets an extra source, which these two don't reach.
  void StopSFXSound(AudioTags clip);
  void StopUISFXSound(UIAudioClipEnum clip);
  void StopDirectPlaySFXSound(const Clip& clip);
  void StopAllSfx();
  Clip GetAudioClip(UIAudioClipEnum clipEnum) const;

  // True while the player skips a task of a make-over. Then TaskComplete is the only effect that can be heard.
  static bool IsSkipRunning();
  bool IsTaskCompleteSound(const Clip& clip) const;
  static bool IsAssetBundleAreaAndDownloadedArea(int AreaID);
  float DefaultMusicValue() const { return m_musicDefaultVolume; }
  float DefaultSFXValue() const { return m_sfxDefaultVolume; }

  void OnCreated() override;
  void OnUpdate() override { MuteBuses(); }

  Event<bool> MusicToggleEvent;
  Event<bool> SFXToggleEvent;
  // True from the end of the map theme's fade-in to the end of its fade-out.
  bool IsLevelScreenMusicStarted = false;
  // The theme that ResumeMusic plays in a level.
  MusicThemeAudioClipEnum levelTheme = MusicThemeAudioClipEnum::GameplayMusic;
  // The number of the theme that the main screen plays next, so that each visit goes on with another one. It is 0 until
  // a theme has been played, and keeps growing after the last one.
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
  // True from StartLevelScreenMusic to MuteLevelScreenMusic. Changes at once, while the volume is still fading.
  bool levelScreenWanted = false;
};
