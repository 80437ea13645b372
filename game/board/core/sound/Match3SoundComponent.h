#pragma once

#include "engine/objects/Component.h"

class AudioSource;

// Plays its audio source, unless any component of this kind has just played the same clip.
class Match3SoundComponent final : public Component {
 public:
  static void Describe(Description<Match3SoundComponent>& type);

  void PlaySound();
  void OnCreated() override;
  void OnEnabled() override;

  Ref<AudioSource> soundSource;
  bool playOnEnable = false;
  float delayBetween = 0.1f;
};
