#pragma once

#include "engine/objects/Component.h"

class CutsceneManager;
class SkeletonBone;
class SkeletonView;

// While a finger is down, the character's eyes turn to it: this moves the target bone of one of the skeleton's follows.
// Lengths are in the units of the skeleton's object.
class EyeBallMoveScript final : public Component {
 public:
  static void Describe(Description<EyeBallMoveScript>& type);

  void OnCalled();
  void Reset();
  // Between the bone's space, around where it stood at the enabling, and the skeleton's.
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
  // Of the follow's target; empty until it is found.
  std::string boneName;
};
