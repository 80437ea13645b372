/*
 * Lets one component dim or lock a whole subtree: Affect passes alpha down, while
 * AllowsInteraction looks for a lock by walking up the parents on each call.
 */
#include "engine/ui/Group.h"

#include "engine/objects/GameObject.h"

REGISTER(Group);

void Group::Describe(Description<Group>& type) {
  type.Field("alpha", &Group::alpha)
      .Field("interactable", &Group::interactable)
      .Field("touch", &Group::touch)
      .Call("SetInteractable", &Group::SetInteractable)
      .Call("SetShown", &Group::SetShown);
}

bool Group::AllowsInteraction(const GameObject& object) {
  for (const GameObject* above = &object; above && above->IsAlive(); above = above->Parent()) {
    const Group* const group = above->Get<Group>();
    // A disabled group locks nothing, and the walk goes on above it.
    if (group && group->IsEnabled() && !group->interactable) return false;
  }
  return true;
}

void Group::SetShown(bool shown) {
  alpha = shown ? 1 : 0;
  interactable = touch = shown;
}

void Group::Affect(Inherited& inherited) const { inherited.alpha *= Clamp01(alpha); }
