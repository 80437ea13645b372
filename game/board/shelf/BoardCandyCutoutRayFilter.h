#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

class BoardCandySpriteCutoutMask;

// Stands on an overlay, and lets the touches inside its hole through to what lies below.
class BoardCandyCutoutRayFilter final : public Component {
 public:
  static void Describe(Description<BoardCandyCutoutRayFilter>& type);

  // Whether the overlay takes a touch there.
  bool IsRaycastLocationValid(Vec2 screenPoint) const;

  void OnEnabled() override { FollowHole(); }
  void OnDisabled() override { FollowHole(); }
  void OnLateUpdate() override { FollowHole(); }

  Ref<BoardCandySpriteCutoutMask> m_TargetUnmask;

 private:
  bool HasHole() const;
  void FollowHole();
};
