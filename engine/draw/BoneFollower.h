#pragma once

#include <string>

#include "engine/objects/Component.h"

class SkeletonView;

// Keeps its object at the position of a skeleton's bone, so that everything below the object moves with the animation.
// The skeleton can be anywhere in the scene.
// Fields: "skeleton", "bone" (if empty, the skeleton's origin), "scale" (if true, the object also gets the scale of the
// skeleton's object).
class BoneFollower final : public Component {
 public:
  static void Describe(Description<BoneFollower>& type);

  void OnEnabled() override { Follow(); }
  void OnLateUpdate() override { Follow(); }

 private:
  void Follow();

  Ref<SkeletonView> skeleton;
  std::string bone;
  bool scale = false;
};
