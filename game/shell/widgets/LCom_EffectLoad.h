#pragma once

#include "engine/objects/Component.h"

// Counts the rocket effects at the end of a won level. If there are many at once, further rockets show fewer effects.
class LCom_EffectLoad final : public Component {
 public:
  static inline Ref<LCom_EffectLoad> Instance;
  static inline int CurrentAudioSourcePlaying = 0;

  void OnCreated() override;

  // True from the moment when the game begins to fire the power-ups that are left on the board.
  bool IsLevelCompleted = false;
};
