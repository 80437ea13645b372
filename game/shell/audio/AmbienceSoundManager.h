#pragma once

#include <memory>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/shell/audio/AudioEnums.h"

class AudioSource;
class PopupManager;
struct EnvironmentBackgroundMusicClipCollection;

// Plays a background sound in a loop, such as the garden behind the start screen ("sound/ambience"). The sound pauses
// while a popup is open or music is off. A scene starts it with StartAmbientSound.
class AmbienceSoundManager final : public Component {
 public:
  static void Describe(Description<AmbienceSoundManager>& type);

  void StartAmbientSound();
  // These three do nothing while music is off.
  void StartMusic(EnvironmentBackgroundMusic clipEnum, float volume, bool isLoop);
  void ChangeMusic(EnvironmentBackgroundMusic clipEnum, float volume, bool isLoop);
  void ChangeMusicVolume(float vol);
  // A negative volume means the default volume of music.
  void SetMusicVolume(float volume);
  void StopMusic();
  void PauseMusic();
  // Goes on with the paused sound, unless a popup is open or music is off.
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
