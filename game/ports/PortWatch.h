#pragma once

#include <string_view>

#include "engine/objects/Ref.h"

// Finds ports that nobody provides. This service starts after all others and ends before them. In between, every port
// must have its provider.
class PortWatch final : public Tracked {
 public:
  // Port::Get calls this when nobody provides the port. Reports a fault, unless the game is still starting or already
  // ending.
  static void ReportMissing(std::string_view port);

  void Initialize();
  void Dispose();
};
