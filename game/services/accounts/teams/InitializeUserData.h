#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/time/Routine.h"

// Loads players and teams as soon as this component starts. After each attempt, raises UserDataLoaded with whether it
// has worked. Contests and the community screens wait for that.
class InitializeUserData final : public Component {
 public:
  static inline Event<bool> UserDataLoaded;

  void OnStart() override;

 private:
  Routine Load();
};
