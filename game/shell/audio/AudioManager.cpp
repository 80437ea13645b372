#include "game/shell/audio/AudioManager.h"

#include "engine/audio/Audio.h"
#include "engine/audio/AudioSource.h"
#include "engine/device/Quality.h"
#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "engine/run/Device.h"
#include "engine/time/Routine.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/Switches.h"
#include "game/ports/DeliveryPort.h"
#include "game/ports/MansionPort.h"
#include "game/shell/audio/AudioClipCollections.h"

REGISTER(AudioManager);

namespace {

constexpr int kMinMegabytesForQuality = 3500;
constexpr float kMusicFadeSeconds = 0.5f;
constexpr float kLevelScreenFadeSeconds = 0.3f;
constexpr float kLevelScreenVolume = 0.5f;
// How long the board's sounds fade out after the player has switched effects off. Until then the effects aren't muted.
constexpr float kEffectsFadeSeconds = 0.25f;

struct AreaAmbience {
  int area;
  UIAudioClipEnum clip;
  float volume;
};

constexpr AreaAmbience kAreaAmbience[] = {
    {1, UIAudioClipEnum::WaterAmbience, 0.4f},
    {1, UIAudioClipEnum::WindAmbience, 0.5f},
    {2, UIAudioClipEnum::FireAmbience, 0.4f},
};

int ActiveArea() { return MyDB::GetIntData(DBKeys::ActiveAreaNo); }

void ChooseQuality() {
  const int memory = Device::Current().memoryMegabytes;
  const bool low = memory < kMinMegabytesForQuality;
  if (low) Quality::SetLevel(Quality::kLowest);
  DebugClass::DebugNormalMessage(low ? "LowerDevice" : "HigherDevice", memory);
}

void StopWhere(const std::vector<Ref<AudioSource>>& sources, const SoundClipPtr& clip) {
  for (const Ref<AudioSource>& source : sources) {
    if (!clip || !source || source->Clip() != clip) continue;
    source->SetLoop(false);
    source->Stop();
  }
}

std::string WhyMapClipIsMissing(AudioTags tag, int area) {
  if (!AudioManager::IsAssetBundleAreaAndDownloadedArea(area)) {
    return Concat("AudioClip for ", EnumName(tag), " Missing ....................!");
  }
  if (!DeliveryPort::Get().IsAreaLoaded(area)) {
    return Concat("Required ", area, " area asset bundle not found in allBundleAreasCached ...................!");
  }
  return Concat("MapAudioClipSO or  BundleResourceCollections missing in ", area, "....................!");
}

}  // namespace

void AudioManager::Describe(Description<AudioManager>& type) {
  type.Field("m_uiAudioClips", &AudioManager::m_uiAudioClips)
      .Field("m_gameplayAudioClips", &AudioManager::m_gameplayAudioClips)
      .Field("m_makeoverAudioClips", &AudioManager::m_makeoverAudioClips)
      .Field("m_characterAudioClips", &AudioManager::m_characterAudioClips)
      .Field("m_environmentAudioClips", &AudioManager::m_environmentAudioClips)
      .Field("m_musicThemeAudioClips", &AudioManager::m_musicThemeAudioClips)
      .Field("m_musicSource", &AudioManager::m_musicSource)
      .Field("m_levelScreenMusic", &AudioManager::m_levelScreenMusic)
      .Field("m_sfxSources", &AudioManager::m_sfxSources)
      .Field("m_sfxDefaultVolume", &AudioManager::m_sfxDefaultVolume)
      .Field("m_musicDefaultVolume", &AudioManager::m_musicDefaultVolume);
}

void AudioManager::OnCreated() {
  if (Instance) return Object().Destroy();
  Instance = this;
  Object().KeepAcrossScenes();
  ChooseQuality();
  // The volume of the music is set on its sources, so the bus itself stays at full volume.
  Audio::SetVolume(Audio::Bus::Music, 1);
  MuteBuses();
}

bool AudioManager::MusicOn() { return DBKeys::Music.IsOn(); }

void AudioManager::SetMusicOn(bool on) {
  DBKeys::Music.Set(on);
  on ? ResumeMusic() : StopMusic();
  MuteBuses();
  MusicToggleEvent.Raise(on);
}

bool AudioManager::SFXOn() { return DBKeys::Sound.IsOn(); }

void AudioManager::SetSFXOn(bool on) {
  DBKeys::Sound.Set(on);
  if (!on) StopAllSfx();
  effectsFade = on ? Tween() : Tween::After(this, kEffectsFadeSeconds, [] {});
  MuteBuses();
  if (on && IsLevelScreenMusicStarted) StartAreaAmbience();
  // When the player pressed the switch, effects were still off, so its click was muted. Play it now.
  if (on) PlaySFX(UIAudioClipEnum::ButtonClick);
  SFXToggleEvent.Raise(on);
}

void AudioManager::MuteBuses() const {
  Audio::SetMuted(Audio::Bus::Sounds, !SFXOn() && !effectsFade.IsRunning());
  Audio::SetMuted(Audio::Bus::Music, !MusicOn() && !levelScreenFade.IsRunning());
}

bool AudioManager::TakeMusicSource(MusicThemeAudioClipEnum clipEnum) {
  if (!MusicOn()) return false;
  musicFade.Kill();
  if (clipEnum == MusicThemeAudioClipEnum::MapThemeOne) {
    if (m_musicSource) m_musicSource->Stop();
    StartLevelScreenMusic();
    return false;
  }
  MuteLevelScreenMusic();
  return m_musicSource;
}

void AudioManager::PlayTheme(MusicThemeAudioClipEnum clipEnum, bool isLoop) {
  m_musicSource->SetEnabled(true);
  m_musicSource->SetClip(GetMusicThemeAudioClip(clipEnum));
  m_musicSource->SetLoop(isLoop);
  m_musicSource->Play();
}

Tween AudioManager::FadeMusic(float volume) {
  musicFade.Kill();
  return musicFade = Tween::Volume(m_musicSource, volume, kMusicFadeSeconds).SetUnscaled();
}

void AudioManager::StartMusic(MusicThemeAudioClipEnum clipEnum, float volume, bool isLoop) {
  if (!TakeMusicSource(clipEnum)) return;
  m_musicSource->SetVolume(Volume(volume, m_musicDefaultVolume));
  PlayTheme(clipEnum, isLoop);
}

void AudioManager::StartMusicSmoothly(MusicThemeAudioClipEnum clipEnum, float volume, bool isLoop) {
  if (!TakeMusicSource(clipEnum)) return;
  FadeMusic(Volume(volume, m_musicDefaultVolume));
  PlayTheme(clipEnum, isLoop);
}

void AudioManager::ChangeMusic(MusicThemeAudioClipEnum clipEnum, float volume, bool isLoop) {
  if (clipEnum == MusicThemeAudioClipEnum::MapThemeTwo || clipEnum == MusicThemeAudioClipEnum::DialogMusic) return;
  // A cutscene asks for the map theme when it ends. If another theme is playing in a loop, that one goes on instead.
  const bool isThemeOn = m_musicSource && m_musicSource->IsPlaying() && m_musicSource->Clip()->loop;
  if (clipEnum == MusicThemeAudioClipEnum::MapThemeOne && isThemeOn) return;
  StartMusic(clipEnum, volume, isLoop);
}

void AudioManager::ChangeMusicSmoothly(MusicThemeAudioClipEnum clipEnum, float volume, bool isLoop) {
  if (!TakeMusicSource(clipEnum)) return;
  FadeMusic(0).OnComplete(this, [=, this] { StartMusicSmoothly(clipEnum, volume, isLoop); });
}

void AudioManager::ChangeMusicVolume(float vol) {
  if (MusicOn() && m_musicSource) m_musicSource->SetVolume(Clamp01(vol));
}

void AudioManager::StopMusic() {
  MuteLevelScreenMusic();
  musicFade.Kill();
  if (m_musicSource) m_musicSource->SetEnabled(false);
}

void AudioManager::StopMusicSmoothly() {
  FadeMusic(0).OnComplete(this, [this] { m_musicSource->SetEnabled(false); });
}

void AudioManager::ResumeMusic() {
  if (!m_musicSource) {
    for (const Ref<AudioSource>& source : m_sfxSources) {
      if (source && !source->IsPlaying()) m_musicSource = source;
    }
    return;
  }
  const std::string& scene = Scenes::Active().Name();
  const bool onMap = scene == GlobalVariable::mainScene;
  // If StartLevelScreenMusic is playing the map theme, leave it alone. Otherwise the theme would be heard twice at the
  // same time.
  if (!MusicOn() || (onMap && levelScreenWanted)) return;
  musicFade.Kill();
  m_musicSource->SetVolume(m_musicDefaultVolume);
  if (onMap || scene == GlobalVariable::match3Scene) {
    const auto theme = onMap ? MusicThemeAudioClipEnum::MapThemeOne : levelTheme;
    if (m_musicThemeAudioClips) return PlayTheme(theme, true);
    Log::Error("AudioManager:: ResumeMusic :: ", EnumName(theme), "True");
  }
  m_musicSource->SetEnabled(true);
  m_musicSource->Play();
}

void AudioManager::StartLevelScreenMusic() {
  if (!MusicOn() || !m_levelScreenMusic || std::exchange(levelScreenWanted, true)) return;
  m_levelScreenMusic->SetVolume(0);
  m_levelScreenMusic->SetMuted(false);
  if (!m_levelScreenMusic->IsEnabled()) {
    m_levelScreenMusic->SetEnabled(true);
    m_levelScreenMusic->SetClip(GetMusicThemeAudioClip(MusicThemeAudioClipEnum::MapThemeOne));
    m_levelScreenMusic->SetLoop(true);
    m_levelScreenMusic->Play();
  }
  FadeLevelScreen(kLevelScreenVolume).OnComplete(this, [this] {
    if (!std::exchange(IsLevelScreenMusicStarted, true)) StartAreaAmbience();
  });
}

void AudioManager::MuteLevelScreenMusic() {
  if (!std::exchange(levelScreenWanted, false)) return;
  FadeLevelScreen(0).OnComplete(this, [this] {
    m_levelScreenMusic->SetMuted(true);
    for (const AreaAmbience& ambience : kAreaAmbience) StopDirectPlaySFXSound(GetAudioClip(ambience.clip));
    IsLevelScreenMusicStarted = false;
  });
}

Tween AudioManager::FadeLevelScreen(float volume) {
  levelScreenFade.Kill();
  return levelScreenFade = Tween::Volume(m_levelScreenMusic, volume, kLevelScreenFadeSeconds).SetUnscaled();
}

void AudioManager::StartAreaAmbience() {
  for (const AreaAmbience& ambience : kAreaAmbience) {
    if (ambience.area == ActiveArea()) PlayDirectSFX(GetAudioClip(ambience.clip), ambience.volume, true);
  }
}

SoundClipPtr AudioManager::GetMusicThemeAudioClip(MusicThemeAudioClipEnum clipEnum) const {
  return m_musicThemeAudioClips ? m_musicThemeAudioClips->GetAudioClip(clipEnum) : nullptr;
}

float AudioManager::ClipLength(MusicThemeAudioClipEnum clipEnum) const {
  const Clip clip = GetMusicThemeAudioClip(clipEnum);
  return clip ? clip->length : 0;
}

float AudioManager::Volume(float value, float defaultAmount) { return value < 0 ? defaultAmount : Clamp01(value); }

void AudioManager::PlaySFX(UIAudioClipEnum clipEnum, float volume) { PlayDirectSFX(GetAudioClip(clipEnum), volume); }

void AudioManager::PlaySFX(GameplayAudioClipEnum clipEnum, float volume) {
  if (m_gameplayAudioClips) PlayDirectSFX(m_gameplayAudioClips->GetAudioClip(clipEnum), volume);
}

void AudioManager::PlaySFX(EnvironmentAudioClipEnum clipEnum, float volume) {
  if (m_environmentAudioClips) PlayDirectSFX(m_environmentAudioClips->GetAudioClip(clipEnum), volume);
}

void AudioManager::PlaySFX(std::string_view clipEnum, float volume) {
  if (m_makeoverAudioClips) PlayDirectSFX(m_makeoverAudioClips->GetAudioClip(clipEnum), volume);
}

void AudioManager::PlaySFX(std::string_view clipEnum, bool random, float volume) {
  if (m_characterAudioClips) PlayDirectSFX(m_characterAudioClips->GetAudioClip(clipEnum, random), volume);
}

void AudioManager::PlayDirectSFX(const Clip& clip, float volume, bool canLoop) {
  if (!clip || !SFXOn() || (IsSkipRunning() && !IsTaskCompleteSound(clip))) return;
  if (!canLoop && !Audio::CanPlayAgain(clip)) return;
  AudioSource& source = TakeEffectSource();
  source.SetClip(clip);
  source.SetVolume(volume == kUsualVolume ? 1 : volume);
  source.SetLoop(canLoop);
  source.Play();
}

AudioSource& AudioManager::TakeEffectSource() {
  for (const Ref<AudioSource>& source : m_sfxSources) {
    if (source && !source->IsPlaying()) return *source;
  }
  AudioSource& extra = Object().Add<AudioSource>();
  m_tempSources.push_back(&extra);
  Run(ReleaseWhenDone(&extra));
  return extra;
}

Routine AudioManager::ReleaseWhenDone(Ref<AudioSource> source) {
  do {
    co_await NextFrame();
  } while (source->IsPlaying());
  source->Remove();
  std::erase_if(m_tempSources, [](const Ref<AudioSource>& extra) { return !extra; });
}

void AudioManager::PlayMapAUDIO(AudioTags clipEnum, float DelayInPlay, float volume, bool canLoop) {
  Tween::After(this, DelayInPlay, [=, this] { PlayMapClip(clipEnum, volume, canLoop); });
}

void AudioManager::PlayMapClip(AudioTags clipEnum, float volume, bool canLoop) {
  const Clip clip = m_environmentAudioClips ? m_environmentAudioClips->GetAudioClipOfMapAudios(clipEnum) : nullptr;
  if (clip) return PlayDirectSFX(clip, volume, canLoop);
  DebugClass::DebugMessageWithColor(WhyMapClipIsMissing(clipEnum, ActiveArea()), "yellow");
}

void AudioManager::StopSFXSound(AudioTags clip) {
  if (!m_environmentAudioClips || !DeliveryPort::Get().IsCurrentAreaAvailable()) return;
  StopWhere(m_sfxSources, m_environmentAudioClips->GetAudioClipOfMapAudios(clip));
}

void AudioManager::StopUISFXSound(UIAudioClipEnum clip) { StopWhere(m_sfxSources, GetAudioClip(clip)); }

void AudioManager::StopDirectPlaySFXSound(const Clip& clip) {
  StopWhere(m_sfxSources, clip);
  StopWhere(m_tempSources, clip);
}

void AudioManager::StopAllSfx() {
  for (const Sources* const sources : {&m_sfxSources, &m_tempSources}) {
    for (const Ref<AudioSource>& source : *sources) {
      if (source) source->Stop();
    }
  }
}

SoundClipPtr AudioManager::GetAudioClip(UIAudioClipEnum clipEnum) const {
  return m_uiAudioClips ? m_uiAudioClips->GetAudioClip(clipEnum) : nullptr;
}

bool AudioManager::IsSkipRunning() { return MansionPort::Get().IsTaskSkipRunning(); }

bool AudioManager::IsTaskCompleteSound(const Clip& clip) const {
  return clip && clip == GetAudioClip(UIAudioClipEnum::TaskComplete);
}

bool AudioManager::IsAssetBundleAreaAndDownloadedArea(int AreaID) {
  return DeliveryPort::Get().IsAreaDownloaded(AreaID);
}
