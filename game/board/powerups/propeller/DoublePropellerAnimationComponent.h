#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Ease.h"

class Animator;

// Lets the events of one clip start and stop two propellers.
class DoublePropellerAnimationComponent final : public Component {
 public:
  static void Describe(Description<DoublePropellerAnimationComponent>& type);
  void OnIdle();
  void OnFreeze();

  Ref<Animator> Propeller1;
  Ref<Animator> Propeller2;
};

namespace plumoraCandyPlayArea {

// How the booster's fly-over crosses the board. Templates call it "DoublePropellerFlight".
class DoublePropellerAnimationComponent final : public Component {
 public:
  static void Describe(Description<DoublePropellerAnimationComponent>& type);

  // In units a second.
  float animationSpeed = 10;
  Ease easeType = Ease::Linear;
};

}  // namespace plumoraCandyPlayArea
