#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/time/Routine.h"

// For what needs players and teams from its start: loads them, and tells the events that wait for them.
class InitializeUserData final : public Component {
 public:
  static inline Event<bool> UserDataLoaded;

  void OnStart() override;

 private:
  Routine Load();
};
