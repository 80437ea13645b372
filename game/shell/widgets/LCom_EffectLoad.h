#pragma once

#include "engine/objects/Component.h"

// Keeps count of the rocket effects at a level's ending, so that they can thin out when there are many.
class LCom_EffectLoad final : public Component {
 public:
  static inline Ref<LCom_EffectLoad> Instance;
  static inline int CurrentAudioSourcePlaying = 0;

  void OnCreated() override;

  // From when the remaining moves begin to turn into power-ups.
  bool IsLevelCompleted = false;
};
