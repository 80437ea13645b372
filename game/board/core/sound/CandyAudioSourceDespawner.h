#pragma once

#include "engine/objects/Component.h"

// Gives a sound object back to the pool when its clip and its particles are over. One without a clip stays.
class CandyAudioSourceDespawner final : public Component {
 public:
  // Cuts the sound short.
  void Stop() { m_EarlyStop = true; }
  void OnEnabled() override;

 private:
  Routine DespawnWhenDone();

  bool m_EarlyStop = false;
};
