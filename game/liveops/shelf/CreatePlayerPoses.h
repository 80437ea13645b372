#pragma once

#include <vector>

#include "engine/objects/Component.h"

// A tool for authors of the lava quest, whose figures stand on stones. Creates an empty object where each of the given
// figures stands. PlayerProfilePos_1 belongs to the last figure.
class CreatePlayerPoses final : public Component {
 public:
  static void Describe(Description<CreatePlayerPoses>& type);

  void MakePlayerPoses();

  std::vector<Ref<GameObject>> profileTransforms;
};
