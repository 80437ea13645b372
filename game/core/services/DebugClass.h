#pragma once

#include <string_view>

#include "engine/objects/Strings.h"

// Writes messages for developers to the log. The players' program doesn't write them. The parts of a message are joined
// without spaces.
class DebugClass {
 public:
  // Returns true in the development build; see System::IsDevelopmentBuild.
  static bool IsDebuggablePlatform();

  template <class... Parts>
  static void DebugNormalMessage(const Parts&... msg) {
    if (IsDebuggablePlatform()) WriteInfo(Concat(msg...));
  }
  template <class... Parts>
  static void DebugErrorMessage(const Parts&... msg) {
    if (IsDebuggablePlatform()) WriteError(Concat(msg...));
  }
  static void DebugMessageWithColor(std::string_view msg, std::string_view color);

 private:
  static void WriteInfo(std::string line);
  static void WriteError(std::string line);
};
