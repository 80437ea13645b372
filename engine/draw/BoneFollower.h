#pragma once

#include <string>

#include "engine/objects/Component.h"

class SkeletonView;

// Keeps its object on a bone of a skeleton anywhere in the scene, so that what hangs below it goes with the animation.
// Fields: "skeleton", "bone" (none: the skeleton's own origin), "scale" (takes over the scale of the skeleton's
// object).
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
