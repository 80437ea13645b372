#pragma once

#include "engine/audio/SoundClip.h"
#include "engine/objects/Component.h"

// Plays a sound when PlayAudio is called, or when the object is enabled if `canPlayOnEnable` is true.
class PlaySfxScript final : public Component {
 public:
  static void Describe(Description<PlaySfxScript>& type);

  void PlayAudio();
  void StopSound();

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  SoundClipPtr audioClip;
  bool canPlayOnEnable = false;
  bool isLoop = false;
};
