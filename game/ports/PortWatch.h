#pragma once

#include <string_view>

#include "engine/objects/Ref.h"

// The last service of the process. From its start to its end the game is running, and every port of an area that is
// built must have its provider.
class PortWatch final : public Tracked {
 public:
  // A fault while the game is running.
  static void ReportMissing(std::string_view port);

  void Initialize();
  void Dispose();
};
