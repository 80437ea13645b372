#pragma once

#include "engine/objects/Component.h"

// Lets a template or a clip write a log line, on every device.
class DebugTracker final : public Component {
 public:
  static void Describe(Description<DebugTracker>& type);

  void DebugMsg(const std::string& MethodName);
};
