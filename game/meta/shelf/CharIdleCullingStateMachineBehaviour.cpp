/*
 * Watches the states that an Animator reports and switches it off in one of them.
 */
#include "game/meta/shelf/CharIdleCullingStateMachineBehaviour.h"

#include "engine/motion/Animator.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"

REGISTER(CharIdleCullingStateMachineBehaviour);

void CharIdleCullingStateMachineBehaviour::Describe(Description<CharIdleCullingStateMachineBehaviour>& type) {
  type.Field("cullingStateName", &CharIdleCullingStateMachineBehaviour::cullingStateName);
}

void CharIdleCullingStateMachineBehaviour::OnCreated() {
  Animator* const animator = Object().Get<Animator>();
  // Without an Animator there is nothing to watch.
  if (!animator) return;
  // Each report sets the switch anew, so a report of another state turns the Animator back on.
  animator->OnState.Add(
      this, [this, animator](const std::string& state) { animator->SetEnabled(state != cullingStateName); });
}
