#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"

// For a scene that needs players and teams from its start: loads them behind the loader.
class InitializeUserData final : public Component {
 public:
  static inline Event<bool> UserDataLoaded;

  void OnStart() override;
};
