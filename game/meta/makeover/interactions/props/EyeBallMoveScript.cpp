/*
 * Moves the bone that the eyes look at towards the first finger, within a circle around its place
 * at rest. OnEnabled finds the bone and stores its resting place, which the conversions, OnCalled
 * and Reset all build on. Each update then follows the finger, or resets the bone when the finger
 * lifts. Without a running cutscene the component disables itself, which also resets the bone.
 */
#include "game/meta/makeover/interactions/props/EyeBallMoveScript.h"

#include "engine/draw/Camera.h"
#include "engine/draw/SkeletonView.h"
#include "engine/input/Input.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "game/core/guards/InputHelper.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"

REGISTER(EyeBallMoveScript);

void EyeBallMoveScript::Describe(Description<EyeBallMoveScript>& type) {
  type.Field("skeletonAnimation", &EyeBallMoveScript::skeletonAnimation)
      .Field("Offset", &EyeBallMoveScript::Offset)
      .Field("BonePostionOffset", &EyeBallMoveScript::BonePostionOffset)
      .Field("maxRadius", &EyeBallMoveScript::maxRadius)
      .Field("constraintName", &EyeBallMoveScript::constraintName)
      .InjectOptional(&EyeBallMoveScript::_cutsceneManager)
      .Call("Reset", &EyeBallMoveScript::Reset);
}

SkeletonBone* EyeBallMoveScript::Bone() const {
  return skeletonAnimation ? skeletonAnimation->Bone(boneName) : nullptr;
}

// Bones keep their places in the skeleton's own units. Multiplying by this gives the object's
// units, and dividing leads back.
float EyeBallMoveScript::Unit() const { return skeletonAnimation->GetSkeleton()->scale; }

void EyeBallMoveScript::OnEnabled() {
  const SkeletonPtr data = skeletonAnimation ? skeletonAnimation->GetSkeleton() : nullptr;
  const int follow = data ? Skeleton::IndexIn(data->follows, constraintName) : -1;
  if (follow < 0) {
    Log::Error("TransformConstraint '", constraintName, "' not found in the skeleton.");
    return SetEnabled(false);
  }
  const Skeleton::Bone& target = data->bones[data->follows[follow].target];
  boneName = target.name;
  // Take the bone's place from the setup pose. Its present place includes what an animation is just adding, and the
  // eyes would keep that for good.
  const Vec2 rest = target.setup.at * Unit();
  constrainOriginalPos = rest + Offset.XY();
  // Takes the animation's present shift out of the position. If the bone rests at x 0.10, is now
  // at 0.12 and its position is 0.50, the stored origin is 0.48.
  constrainOriginalWorldPos = Bone()->Position() - (Bone()->Local() * Unit() - rest);
}

void EyeBallMoveScript::OnUpdate() {
  if (const Touch* const touch = InputHelper::GetTouch(0)) touch->phase == Touch::Phase::Ended ? Reset() : OnCalled();
  // The manager is optional. Where there is none, the component stays enabled.
  if (_cutsceneManager && !_cutsceneManager->IsAnyCutsceneRunning()) SetEnabled(false);
}

Vec2 EyeBallMoveScript::LocalToWorld(Vec2 local) const {
  return Transform::Of(constrainOriginalWorldPos, {0, 0, Bone()->Angle()}, {Bone()->Scale(), 1}).Flat(local);
}

Vec2 EyeBallMoveScript::WorldToLocal(Vec2 world) const {
  return Transform::Of(constrainOriginalWorldPos, {0, 0, Bone()->Angle()}, {Bone()->Scale(), 1}).Inverse().Flat(world);
}

void EyeBallMoveScript::OnCalled() {
  const Camera* const camera = Camera::Main();
  const Touch* const touch = InputHelper::GetTouch(0);
  if (!Bone() || !camera || !touch) return;
  // The finger goes from screen to world to the skeleton's object, the space in which `centre` is
  // measured.
  const Vec2 finger = skeletonAnimation->Object().ToLocal(camera->ScreenToWorld(touch->position)).XY();
  const Vec2 centre = LocalToWorld(constrainOriginalPos);
  const Vec2 way = finger - (centre + BonePostionOffset.XY());
  // With a `maxRadius` of 0.5, a finger 2 units away puts the bone 0.5 from the centre, and one
  // 0.2 away puts it at 0.2. `BonePostionOffset` shifts only the point from which the finger is
  // measured, not the circle.
  Bone()->SetLocal(WorldToLocal(centre + way.Normalized() * std::min(way.Length(), maxRadius)) / Unit());
}

void EyeBallMoveScript::Reset() {
  // Taking off `Offset` again leaves the setup pose's place, not the raised centre used for
  // following.
  if (SkeletonBone* const bone = Bone()) bone->SetLocal((constrainOriginalPos - Offset.XY()) / Unit());
}
