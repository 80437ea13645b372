/*
 * Moves its object to a bone, or to the skeleton's origin if the bone isn't found, on enabling and
 * in each late update.
 */
#include "engine/draw/BoneFollower.h"

#include "engine/draw/SkeletonView.h"
#include "engine/objects/GameObject.h"

REGISTER(BoneFollower);

void BoneFollower::Describe(Description<BoneFollower>& type) {
  type.Field("skeleton", &BoneFollower::skeleton)
      .Field("bone", &BoneFollower::bone)
      .Field("scale", &BoneFollower::scale);
}

void BoneFollower::Follow() {
  if (!skeleton) return;
  const SkeletonBone* const found = bone.empty() ? nullptr : skeleton->Bone(bone);
  // The bone's position is relative to the skeleton's object, hence the conversion.
  Object().SetPosition(skeleton->Object().ToWorld(found ? found->Position() : Vec2()));
  if (scale) Object().SetScale(skeleton->Object().Scale());
}
