#pragma once

#include "engine/objects/Component.h"

// Lets a template or an animation clip write a line to the log. Works in the players' program too.
class DebugTracker final : public Component {
 public:
  static void Describe(Description<DebugTracker>& type);

  void DebugMsg(const std::string& MethodName);
};
