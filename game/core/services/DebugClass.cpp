/*
 * Passes finished lines to the log as information or errors.
 */
#include "game/core/services/DebugClass.h"

#include "engine/device/System.h"
#include "engine/objects/Log.h"

bool DebugClass::IsDebuggablePlatform() { return System::IsDevelopmentBuild(); }

// With "Hi" and "red", the line is <color=red>Hi</color>. DebugNormalMessage() checks the build.
void DebugClass::DebugMessageWithColor(std::string_view msg, std::string_view color) {
  DebugNormalMessage("<color=", color, ">", msg, "</color>");
}

void DebugClass::WriteInfo(std::string line) { Log::Write(LogKind::Info, std::move(line)); }
void DebugClass::WriteError(std::string line) { Log::Write(LogKind::Error, std::move(line)); }
