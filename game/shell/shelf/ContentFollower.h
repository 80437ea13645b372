#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"

class Rect;

// Keeps its object at a fixed distance from another object.
class ContentFollower final : public Component {
 public:
  // How the object follows `targetRectTransform`: by its anchored position or by its position in the world.
  NAMED_ENUM_IN_CLASS(FollowerType, ANCHORED_POSITION_FOLLOWER = 0, WORLD_POSITION_FOLLOWER = 1);

  static void Describe(Description<ContentFollower>& type);
  static void RaiseOnUpdateContentFollower() { onUpdateContentFollower.Raise(); }

  void UpdateContentFollower();

  void OnEnabled() override;
  void OnUpdate() override { UpdateContentFollower(); }

 private:
  static inline Event<> onUpdateContentFollower;

  Ref<Rect> targetRectTransform;
  // If this is set, the follower goes to this object's position in the world plus `offset`, whatever
  // `targetRectTransform` is.
  Ref<GameObject> targetTransform;
  FollowerType followerType = FollowerType::ANCHORED_POSITION_FOLLOWER;
  Vec3 offset;
  Ref<Rect> myRectTransform;
};
