#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

class BoardCandySpriteCutoutMask;

// For an overlay with a hole. Lets touches in the hole through to what lies below the overlay.
class BoardCandyCutoutRayFilter final : public Component {
 public:
  static void Describe(Description<BoardCandyCutoutRayFilter>& type);

  // True if the overlay takes a touch at this point.
  bool IsRaycastLocationValid(Vec2 screenPoint) const;

  void OnEnabled() override { FollowHole(); }
  void OnDisabled() override { FollowHole(); }
  void OnLateUpdate() override { FollowHole(); }

  Ref<BoardCandySpriteCutoutMask> m_TargetUnmask;

 private:
  bool HasHole() const;
  void FollowHole();
};
