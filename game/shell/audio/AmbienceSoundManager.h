#pragma once

#include <memory>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/shell/audio/AudioEnums.h"

class AudioSource;
class PopupManager;
struct EnvironmentBackgroundMusicClipCollection;

// An outdoor loop that pauses under popups and follows the music switch; the template "sound/ambience" has one. Its
// scene calls StartAmbientSound. Fields: m_musicSource, m_environmentAudioClips, delayBeforeStartMusic.
class AmbienceSoundManager final : public Component {
 public:
  static void Describe(Description<AmbienceSoundManager>& type);

  void StartAmbientSound();
  // With music off these three do nothing.
  void StartMusic(EnvironmentBackgroundMusic clipEnum, float volume, bool isLoop);
  void ChangeMusic(EnvironmentBackgroundMusic clipEnum, float volume, bool isLoop);
  void ChangeMusicVolume(float vol);
  // A negative volume is the music's default.
  void SetMusicVolume(float volume);
  void StopMusic();
  void PauseMusic();
  // Only while no popup is open and music is on.
  void ResumeMusic();

  void OnAnyPanelOpen();
  void AfterPanelClose();
  void OnMusicValueChange(bool status);

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Ref<AudioSource> m_musicSource;
  std::shared_ptr<EnvironmentBackgroundMusicClipCollection> m_environmentAudioClips;
  float delayBeforeStartMusic = 0.4f;
  Ref<PopupManager> uiScenePopupManager;
  Tween pendingResume;
};
