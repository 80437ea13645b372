#pragma once

#include "engine/objects/Component.h"

class Animator;

// From its start it refuses the skip, until its clip has played or its time is up.
class WaitforAnimationOrTime final : public Component {
 public:
  static void Describe(Description<WaitforAnimationOrTime>& type);

  void OnStart() override;
  void OnDisabled() override;

 private:
  Routine RefuseSkip();

  Ref<Animator> legacyAnimation;
  std::string animationName;
  float TimeOut = 10;
};
