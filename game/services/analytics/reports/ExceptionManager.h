#pragma once

#include <string>
#include <string_view>

#include "engine/objects/Component.h"
#include "engine/objects/Log.h"

// Copies each error in the game's log to the crash log, and sends a crash report for each fault.
class ExceptionManager final : public Component {
 public:
  static inline Ref<ExceptionManager> Instance;
  static void Describe(Description<ExceptionManager>& type);

  void LogCaughtException(std::string_view logText, std::string_view stackTrace, LogKind logType);
  void TestError() { LogCaughtException("This is test error", "From here", LogKind::Info); }
  void StopCapturing() { Log::OnLine.RemoveAll(this); }

  void OnCreated() override;

  std::string errorString;
};
