#pragma once

#include <vector>

#include "engine/objects/Component.h"

class SkeletonView;

// Pulls the points of a slot's mesh towards `targetTransform`, if they are at most `maxDistance` away from it.
class SkinTouchScript final : public Component {
 public:
  static void Describe(Description<SkinTouchScript>& type);

  void OnStart() override;
  void OnUpdate() override;

 private:
  void UpdateOriginalVertices();

  Ref<SkeletonView> skeletonAnimation;
  std::string slotName = "eyeSlot";
  std::string meshName = "eyeMesh";
  float maxDistance = 1;
  Ref<GameObject> targetTransform;
  std::vector<Vec2> originalVertices;
  // How far each point has been moved away from the position that its bones give it.
  std::vector<Vec2> offsets;
};
