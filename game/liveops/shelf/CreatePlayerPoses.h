#pragma once

#include <vector>

#include "engine/objects/Component.h"

// A tool for laying out a stone: marks where the given figures stand, from the last to the first.
class CreatePlayerPoses final : public Component {
 public:
  static void Describe(Description<CreatePlayerPoses>& type);

  void MakePlayerPoses();

  std::vector<Ref<GameObject>> profileTransforms;
};
