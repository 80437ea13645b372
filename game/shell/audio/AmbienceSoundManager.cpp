/*
 * Drives one audio source for background sound. StartMusic enables the source and ChangeMusic
 * gives it a clip and plays it. Panel events and the music setting then pause and resume it.
 * ResumeMusic checks popups, the setting and the clip itself, so the delayed call and the setting
 * handler can both use it without checks of their own.
 */
#include "game/shell/audio/AmbienceSoundManager.h"

#include "engine/audio/AudioSource.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/shell/audio/AudioClipCollections.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(AmbienceSoundManager);

void AmbienceSoundManager::Describe(Description<AmbienceSoundManager>& type) {
  type.Field("m_musicSource", &AmbienceSoundManager::m_musicSource)
      .Field("m_environmentAudioClips", &AmbienceSoundManager::m_environmentAudioClips)
      .Field("delayBeforeStartMusic", &AmbienceSoundManager::delayBeforeStartMusic)
      .Inject(&AmbienceSoundManager::uiScenePopupManager)
      .Call("StartAmbientSound", &AmbienceSoundManager::StartAmbientSound)
      .Call("StopMusic", &AmbienceSoundManager::StopMusic);
}

void AmbienceSoundManager::StartAmbientSound() { StartMusic(EnvironmentBackgroundMusic::OutSide_Ambience, 1, true); }

void AmbienceSoundManager::StartMusic(EnvironmentBackgroundMusic clipEnum, float volume, bool isLoop) {
  if (!AudioManager::MusicOn()) return;
  // StopMusic disables the source, so it must be enabled again before it can play.
  m_musicSource->SetEnabled(true);
  ChangeMusic(clipEnum, volume, isLoop);
  DebugClass::DebugNormalMessage("Ambience Music Start");
}

void AmbienceSoundManager::ChangeMusic(EnvironmentBackgroundMusic clipEnum, float volume, bool isLoop) {
  // Checked here too, because callers can use this function without StartMusic.
  if (!AudioManager::MusicOn()) return;
  m_musicSource->SetClip(m_environmentAudioClips->GetAudioClip(clipEnum));
  m_musicSource->SetLoop(isLoop);
  SetMusicVolume(volume);
  m_musicSource->Play();
}

void AmbienceSoundManager::ChangeMusicVolume(float vol) {
  // Limits the volume to 0 to 1, so 1.5 becomes 1. There is no default for negative values here.
  if (AudioManager::MusicOn()) m_musicSource->SetVolume(Clamp01(vol));
}

void AmbienceSoundManager::SetMusicVolume(float volume) {
  m_musicSource->SetVolume(AudioManager::Volume(volume, AudioManager::Instance->DefaultMusicValue()));
}

void AmbienceSoundManager::StopMusic() { m_musicSource->SetEnabled(false); }

void AmbienceSoundManager::PauseMusic() { m_musicSource->Pause(); }

void AmbienceSoundManager::ResumeMusic() {
  if (uiScenePopupManager->IsAnyPopupOpen() || !AudioManager::MusicOn() || !m_musicSource->Clip()) return;
  if (m_musicSource->IsPaused()) m_musicSource->Resume();
  // Covers a source that wasn't paused, or that still isn't playing after Resume.
  if (!m_musicSource->IsPlaying()) m_musicSource->Play();
  DebugClass::DebugNormalMessage("Ambience Music Resume");
}

void AmbienceSoundManager::OnAnyPanelOpen() {
  // A resume left over from the last closed panel must not start the sound under the new one.
  pendingResume.Kill();
  PauseMusic();
}

void AmbienceSoundManager::AfterPanelClose() {
  // Starts the wait again. With a delay of 0.4, panels closed at 0 and 0.3 seconds give one resume
  // at 0.7.
  pendingResume.Kill();
  pendingResume = Tween::After(this, delayBeforeStartMusic, &AmbienceSoundManager::ResumeMusic).SetScaled();
}

void AmbienceSoundManager::OnMusicValueChange(bool status) { status ? ResumeMusic() : PauseMusic(); }

void AmbienceSoundManager::OnEnabled() {
  GameDelegates::onUIPanelOpen.AddWhileEnabled(this, &AmbienceSoundManager::OnAnyPanelOpen);
  GameDelegates::onUIPanelClose.AddWhileEnabled(this, &AmbienceSoundManager::AfterPanelClose);
  // Unlike the two subscriptions above, this one is ended by hand in OnDisabled.
  if (AudioManager::Instance) AudioManager::Instance->SubToMusicToggle(this, &AmbienceSoundManager::OnMusicValueChange);
}

void AmbienceSoundManager::OnDisabled() {
  // The audio manager may already be gone, for example when a scene closes.
  if (AudioManager::Instance)
    AudioManager::Instance->UnsubToMusicToggle(this, &AmbienceSoundManager::OnMusicValueChange);
}
