/*
 * Compares the target's position with that of its own object and raises one horizontal and one
 * vertical event per update.
 */
#include "game/meta/shelf/ObjectActionBaseOnLookUpTarget.h"

#include "engine/objects/GameObject.h"

REGISTER(ObjectActionBaseOnLookUpTarget);

void ObjectActionBaseOnLookUpTarget::Describe(Description<ObjectActionBaseOnLookUpTarget>& type) {
  type.Field("Target", &ObjectActionBaseOnLookUpTarget::Target)
      .Field("LeftSideEvent", &ObjectActionBaseOnLookUpTarget::LeftSideEvent)
      .Field("RightSideEvent", &ObjectActionBaseOnLookUpTarget::RightSideEvent)
      .Field("UpSideEvent", &ObjectActionBaseOnLookUpTarget::UpSideEvent)
      .Field("DownSideEvent", &ObjectActionBaseOnLookUpTarget::DownSideEvent);
}

void ObjectActionBaseOnLookUpTarget::OnUpdate() {
  if (!Target) return;
  // With the target at (3, -2) and this object at (1, 0), the way is (2, -2), which raises
  // RightSideEvent and UpSideEvent. A difference of 0 counts as right and down.
  const Vec3 way = Target->Position() - Object().Position();
  if (way.x >= 0) RightSideEvent.Raise();
  if (way.y >= 0) DownSideEvent.Raise();
  if (way.x < 0) LeftSideEvent.Raise();
  if (way.y < 0) UpSideEvent.Raise();
}
