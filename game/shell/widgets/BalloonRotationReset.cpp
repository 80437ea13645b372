/*
 * Offers calls that put the balloon's root back to its neutral rotation and scale, and one that
 * marks the balloon as destroyed. The mark lasts until the component is enabled again.
 */
#include "game/shell/widgets/BalloonRotationReset.h"

#include "engine/objects/GameObject.h"

REGISTER(BalloonRotationReset);

void BalloonRotationReset::Describe(Description<BalloonRotationReset>& type) {
  type.Field("rotationRoot", &BalloonRotationReset::rotationRoot)
      .Call("BalloonDestroyed", &BalloonRotationReset::BalloonDestroyed)
      .Call("ResetMainRootRotation", &BalloonRotationReset::ResetMainRootRotation)
      .Call("ResetScale", &BalloonRotationReset::ResetScale);
}

// The angles are local, so the root lines up with its parent.
void BalloonRotationReset::ResetMainRootRotation() { rotationRoot->SetLocalAngles({}); }

void BalloonRotationReset::ResetScale() { rotationRoot->SetLocalScale(1); }
