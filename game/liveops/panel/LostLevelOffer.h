#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

// Who comes home from a lost level is shown the wheel or one of the fortune's bought tracks, whichever runs.
class LostLevelOffer final : public Component {
 public:
  // One offer in a session is enough.
  static inline bool wasMade = false;

  void OnCreated() override;

 private:
  void JoinSessionStart();
  Routine OfferFortune();
};
