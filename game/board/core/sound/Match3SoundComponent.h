#pragma once

#include "engine/objects/Component.h"

class AudioSource;

// Plays its audio source, unless any component of this kind has just played the same clip. The source follows the
// player's sound switch.
class Match3SoundComponent final : public Component {
 public:
  static void Describe(Description<Match3SoundComponent>& type);

  void PlaySound();
  void Subscribe();
  void CancelSubscription();
  void OnSoundToggle(bool isSFXOn);

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override { CancelSubscription(); }

  Ref<AudioSource> soundSource;
  bool playOnEnable = false;
  float delayBetween = 0.1f;

 private:
  void ApplySoundSetting();
};

// Gives a one-shot player back to the pool when its clip is over.
class Match3SoundDestroyer final : public Component {
 public:
  static void Describe(Description<Match3SoundDestroyer>& type);

  void Init();
  Routine WaitAndDestroy();

  Ref<AudioSource> soundSource;
};
