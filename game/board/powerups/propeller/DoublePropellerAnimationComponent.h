#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Ease.h"

class Animator;

// Starts and stops two propellers together, when an event of a clip says so.
class DoublePropellerAnimationComponent final : public Component {
 public:
  static void Describe(Description<DoublePropellerAnimationComponent>& type);
  void OnIdle();
  void OnFreeze();

  Ref<Animator> Propeller1;
  Ref<Animator> Propeller2;
};

namespace plumoraCandyPlayArea {

// How two propellers cross the screen when the double-propeller booster is placed. In templates, this class is called
// "DoublePropellerFlight".
class DoublePropellerAnimationComponent final : public Component {
 public:
  static void Describe(Description<DoublePropellerAnimationComponent>& type);

  // In units per second.
  float animationSpeed = 10;
  Ease easeType = Ease::Linear;
};

}  // namespace plumoraCandyPlayArea
