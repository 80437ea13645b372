#pragma once

#include "engine/objects/Component.h"

class Animator;

// Disables the skip button of a hands-on task when it starts, until a clip has played or `TimeOut` seconds have passed.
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
