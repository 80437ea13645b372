/*
 * Copies the target's position at every update. The offset is added as it is and doesn't turn with
 * the target. Without a target, the object stays where it is.
 */
#include "game/core/shelf/TargetObjFollower.h"

#include "engine/objects/GameObject.h"

REGISTER(TargetObjFollower);

void TargetObjFollower::Describe(Description<TargetObjFollower>& type) {
  type.Field("Target", &TargetObjFollower::Target).Field("Offset", &TargetObjFollower::Offset);
}

void TargetObjFollower::OnUpdate() {
  if (Target) Object().SetPosition(Target->Position() + Offset);
}
