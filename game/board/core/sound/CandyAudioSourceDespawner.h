#pragma once

#include "engine/objects/Component.h"

// Returns a sound's object to the pool when its clip and its particles have ended. An object without a clip isn't
// returned.
class CandyAudioSourceDespawner final : public Component {
 public:
  // Stops the sound before its end.
  void Stop() { m_EarlyStop = true; }
  void OnEnabled() override;

 private:
  Routine DespawnWhenDone();

  bool m_EarlyStop = false;
};
