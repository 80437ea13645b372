#pragma once

#include "engine/objects/Component.h"

// Creates the ad provider. This happens once in a process, so the provider also survives a restart of the game.
class InitSingletonScripts final : public Component {
 public:
  static inline Ref<InitSingletonScripts> Instance;

  void OnStart() override;
};
