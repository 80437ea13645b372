#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

struct Skeleton;

// When it is switched on, names the meshes of the loaded scenes that are likely to cost draw calls of their own.
class MansionBatchBreakReasonChecker final : public Component {
 public:
  static constexpr size_t kMaxVertices = 900;

  // One line for each.
  static std::vector<std::string> Check(const Skeleton& skeleton);

  void OnEnabled() override;
};
