#pragma once

#include "engine/objects/Component.h"
#include "game/shell/audio/AudioEnums.h"

// Repeats one effect, in real time, for as long as its object is active.
// Fields: repetWait, firstWait, soundToPlay, playOnEnable.
class PlayReapingSoundAfterDelay final : public Component {
 public:
  static void Describe(Description<PlayReapingSoundAfterDelay>& type);

  // Every call begins a series of its own.
  void StartSound();

  void OnEnabled() override;

 private:
  Routine Repeat();

  float repetWait = 1;
  float firstWait = 3;
  GameplayAudioClipEnum soundToPlay{};
  bool playOnEnable = false;
};
