#pragma once

#include "engine/objects/Component.h"
#include "game/shell/audio/AudioEnums.h"

// Plays a sound again and again as long as its object is active. The time scale doesn't change the pauses in between.
class PlayReapingSoundAfterDelay final : public Component {
 public:
  static void Describe(Description<PlayReapingSoundAfterDelay>& type);

  // Each call starts another series of sounds. Earlier series go on.
  void StartSound();

  void OnEnabled() override;

 private:
  Routine Repeat();

  float repetWait = 1;
  float firstWait = 3;
  GameplayAudioClipEnum soundToPlay{};
  bool playOnEnable = false;
};
