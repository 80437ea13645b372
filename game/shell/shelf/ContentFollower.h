#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"

class Rect;

// Keeps its object at an offset from another.
class ContentFollower final : public Component {
 public:
  // How it follows targetRectTransform.
  NAMED_ENUM_IN_CLASS(FollowerType, ANCHORED_POSITION_FOLLOWER = 0, WORLD_POSITION_FOLLOWER = 1);

  static void Describe(Description<ContentFollower>& type);
  static void RaiseOnUpdateContentFollower() { onUpdateContentFollower.Raise(); }

  void UpdateContentFollower();

  void OnEnabled() override;
  void OnUpdate() override { UpdateContentFollower(); }

 private:
  static inline Event<> onUpdateContentFollower;

  Ref<Rect> targetRectTransform;
  // Followed in the world; it has the last word.
  Ref<GameObject> targetTransform;
  FollowerType followerType = FollowerType::ANCHORED_POSITION_FOLLOWER;
  Vec3 offset;
  Ref<Rect> myRectTransform;
};
