#pragma once

#include "engine/objects/Component.h"

// Signs the player out of Apple when the first component of this class is created in a process. No scene contains one,
// so players stay signed in.
class LogOutApple final : public Component {
 public:
  void OnCreated() override;

 private:
  static inline bool IsFirstStart = true;
};
