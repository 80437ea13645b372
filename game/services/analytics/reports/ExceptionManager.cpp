/*
 * Listens to the game's log and passes its serious lines on to FirebaseAnalyticsEntryFile.
 * OnCreated subscribes the one instance, and LogCaughtException then filters each line by its kind
 * and builds the text to report.
 */
#include "game/services/analytics/reports/ExceptionManager.h"

#include "engine/run/Device.h"
#include "game/services/analytics/reports/FirebaseAnalyticsEntryFile.h"

REGISTER(ExceptionManager);

void ExceptionManager::Describe(Description<ExceptionManager>& type) {
  type.Call("TestError", &ExceptionManager::TestError);
}

void ExceptionManager::OnCreated() {
  // A second instance leaves before it subscribes, so that no line is reported twice.
  if (Instance) return Object().Destroy();
  Instance = this;
  Log::OnLine.Add(this, [this](LogKind kind, const std::string& line) { LogCaughtException(line, "", kind); });
}

void ExceptionManager::LogCaughtException(std::string_view logText, std::string_view stackTrace, LogKind logType) {
  FirebaseAnalyticsEntryFile* const reports = FirebaseAnalyticsEntryFile::Instance;
  if (!reports || (logType != LogKind::Error && logType != LogKind::Fault)) return;
  errorString = Concat(logType == LogKind::Error ? "Error :" : "Exception : ", logText, " \n StackTrace ", stackTrace);
  // Set before the report, so that the report can carry it.
  reports->CrashnlyticKeys("Device Culture", Concat(Device::Current().language, "-", Device::Current().region));
  if (logType == LogKind::Error) return reports->CrashnlyticLog(errorString);
  reports->CrashnlyticException(errorString);
}
