#pragma once

#include "engine/objects/Component.h"

// Makes what exists once in a process and outlives even a restart: the ad provider and the sign-in.
class InitSingletonScripts final : public Component {
 public:
  static inline Ref<InitSingletonScripts> Instance;

  void OnStart() override;
};
