#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

struct Skeleton;

// When it is enabled, writes to the log which objects of the loaded scenes probably slow down drawing, because they
// need draw calls of their own.
class MansionBatchBreakReasonChecker final : public Component {
 public:
  static constexpr size_t kMaxVertices = 900;

  // Returns a line for the log for each mesh with more than kMaxVertices points.
  static std::vector<std::string> Check(const Skeleton& skeleton);

  void OnEnabled() override;
};
