/*
 * Lets clip events switch two propellers together between their Idle and Freeze states, and
 * registers a second class that only holds the speed and easing of a flight. Both classes have the
 * same unqualified name, so the second one goes by an alias here.
 */
#include "game/board/powerups/propeller/DoublePropellerAnimationComponent.h"

#include "engine/motion/Animator.h"

REGISTER(DoublePropellerAnimationComponent);

namespace {

using DoublePropellerFlight = plumoraCandyPlayArea::DoublePropellerAnimationComponent;

// Registers the class by hand under a text name of its own. The initialiser does the work when the
// program starts; nothing reads the value.
[[maybe_unused]] const bool kFlightRegistered =
    TypeInfo::Register("DoublePropellerFlight", typeid(DoublePropellerFlight), &TypeOf<DoublePropellerFlight>);

}  // namespace

void DoublePropellerAnimationComponent::Describe(Description<DoublePropellerAnimationComponent>& type) {
  type.Field("Propeller1", &DoublePropellerAnimationComponent::Propeller1)
      .Field("Propeller2", &DoublePropellerAnimationComponent::Propeller2)
      .Call("OnIdle", &DoublePropellerAnimationComponent::OnIdle)
      .Call("OnFreeze", &DoublePropellerAnimationComponent::OnFreeze);
}

void DoublePropellerAnimationComponent::OnIdle() {
  Propeller1->Play("Idle");
  Propeller2->Play("Idle");
}

void DoublePropellerAnimationComponent::OnFreeze() {
  Propeller1->Play("Freeze");
  Propeller2->Play("Freeze");
}

void DoublePropellerFlight::Describe(Description<DoublePropellerFlight>& type) {
  type.Field("animationSpeed", &DoublePropellerFlight::animationSpeed)
      .Field("easeType", &DoublePropellerFlight::easeType);
}
