#pragma once

#include "engine/objects/Component.h"

class CutsceneManager;
class SkeletonBone;
class SkeletonView;

// Lets the guest's eyes follow the finger on the screen. It moves the bone that the eyes look at, which the skeleton
// names under `constraintName`. Lengths are in units of the skeleton's object.
class EyeBallMoveScript final : public Component {
 public:
  static void Describe(Description<EyeBallMoveScript>& type);

  void OnCalled();
  void Reset();
  // These two convert between positions of the bone and positions in the skeleton. They start from where the bone was
  // when this component was enabled.
  Vec2 LocalToWorld(Vec2 local) const;
  Vec2 WorldToLocal(Vec2 world) const;

  void OnEnabled() override;
  void OnDisabled() override { Reset(); }
  void OnUpdate() override;

 private:
  SkeletonBone* Bone() const;
  float Unit() const;

  Ref<CutsceneManager> _cutsceneManager;
  Ref<SkeletonView> skeletonAnimation;
  Vec3 Offset{0, 0.2f};
  Vec3 BonePostionOffset;
  Vec2 constrainOriginalPos;
  Vec2 constrainOriginalWorldPos;
  float maxRadius = 0.5f;
  std::string constraintName;
  // The bone that the eyes look at. Empty until it has been found.
  std::string boneName;
};
