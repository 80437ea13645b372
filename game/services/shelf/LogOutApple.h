#pragma once

#include "engine/objects/Component.h"

// The first one of a process ends an Apple sign-in. No scene has one, so that the sign-in lasts.
class LogOutApple final : public Component {
 public:
  void OnCreated() override;

 private:
  static inline bool IsFirstStart = true;
};
