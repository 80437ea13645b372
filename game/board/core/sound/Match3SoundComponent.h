#pragma once

#include "engine/objects/Component.h"

class AudioSource;

// Plays the sound of its AudioSource. Stays silent if any Match3SoundComponent has just played the same clip, or if the
// player has switched sounds off.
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

// Returns the object of a single sound to the pool when the clip has ended.
class Match3SoundDestroyer final : public Component {
 public:
  static void Describe(Description<Match3SoundDestroyer>& type);

  void Init();
  Routine WaitAndDestroy();

  Ref<AudioSource> soundSource;
};
