#pragma once

#include <string_view>

#include "engine/objects/Strings.h"

// The game's diagnostics, which players' devices never write. The parts of a message are joined as by Concat.
class DebugClass {
 public:
  // True inside the editor; see engine/device/System.h.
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
