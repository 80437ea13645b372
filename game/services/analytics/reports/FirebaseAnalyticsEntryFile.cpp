/*
 * Sends named events, crash keys, crash logs and error reports to the telemetry service, and
 * remembers the last step that the player reached. The sending methods go through Service(), which
 * gives null until Firebase has started, so what comes too early is dropped. LogEventNow takes
 * another path: it keeps the step in LastStepName and in SPrefs, from where OnCreated reads it
 * back at the next start. The static helpers build zero-padded texts for event names.
 */
#include "game/services/analytics/reports/FirebaseAnalyticsEntryFile.h"

#include "engine/cloud/Cloud.h"
#include "engine/cloud/Telemetry.h"
#include "engine/device/System.h"
#include "engine/json/Format.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/analytics/reports/GameanalyticsEvents.h"

REGISTER(FirebaseAnalyticsEntryFile);

namespace {

// The step is stored on the device under this exact spelling. With another key, a step saved
// earlier would no longer be found.
constexpr char kLastStepKey[] = "LastTep";
constexpr int kLevelDigits = 5;
constexpr int kBucketDigits = 3;

// Asks again on each call instead of keeping the pointer, so that reports begin to flow once the
// start has succeeded.
Ref<Telemetry> Service() { return FirebaseInit::IsInitSuccess() ? Cloud::GetTelemetry() : nullptr; }

}  // namespace

void FirebaseAnalyticsEntryFile::Describe(Description<FirebaseAnalyticsEntryFile>& type) {
  using Self = FirebaseAnalyticsEntryFile;
  type.Field("currencyValueBucketList", &Self::currencyValueBucketList)
      .Field("boostersValueBucketList", &Self::boostersValueBucketList)
      .Field("movesBucketList", &Self::movesBucketList)
      .Call("_TestPrint", &Self::_TestPrint);
}

void FirebaseAnalyticsEntryFile::OnCreated() {
  if (SPrefs::HasKey(kLastStepKey)) LastStepName = SPrefs::GetString(kLastStepKey);
  if (Instance) return Object().Destroy();
  Instance = this;
}

void FirebaseAnalyticsEntryFile::FirebaseGameEvent(std::string_view EventName) {
  if (Service()) Service()->LogEvent(std::string(EventName));
}

void FirebaseAnalyticsEntryFile::FirebaseGameEvent(std::string_view EventName, std::string_view parameterName,
                                                   std::string_view parameterValue) {
  if (Service()) Service()->LogEvent(std::string(EventName), {{std::string(parameterName), parameterValue}});
}

void FirebaseAnalyticsEntryFile::CrashnlyticKeys(std::string_view key, std::string_view value) {
  // Development builds set no crash keys, though their logs and errors are still sent.
  if (Service() && !System::IsDevelopmentBuild()) Service()->SetCrashKey(std::string(key), value);
}

void FirebaseAnalyticsEntryFile::CrashnlyticLog(std::string_view log) {
  if (Service()) Service()->AddCrashLog(std::string(log));
}

void FirebaseAnalyticsEntryFile::CrashnlyticException(std::string_view text) {
  if (Service()) Service()->ReportError(std::string(text));
}

void FirebaseAnalyticsEntryFile::LogEventNow(std::string_view EventName) {
  // Checked first, so that both copies of the name keep the last step reached online.
  if (InternetChecker::IsInternetOff()) return;
  LastStepName = EventName;
  SPrefs::SetString(kLastStepKey, EventName);
  GameanalyticsEvents::OnLogEvent(EventName);
}

std::string FirebaseAnalyticsEntryFile::GetIntValueInNumber(int number, int valueCount) {
  // Builds the format first and then applies it: a `valueCount` of 5 gives "{0:D5}", which turns
  // 42 into "00042".
  return Format(Concat("{0:D", valueCount, "}"), number);
}

std::string FirebaseAnalyticsEntryFile::GetFormattedValue(std::string_view format, int valueCount, int value) {
  // The number is already text here, so `format` needs a plain {0}: LevelWinFormatNew with level
  // 42 and five digits gives "LW_00042".
  return Format(format, GetIntValueInNumber(value, valueCount));
}

std::string FirebaseAnalyticsEntryFile::GetFormattedLevelValue(std::string_view format, int level) {
  return GetFormattedValue(format, kLevelDigits, level);
}

std::string FirebaseAnalyticsEntryFile::GetFormattedBucketValue(std::string_view format, int level, int bucket) {
  // Here `format` needs {0} for the level and {1} for the bucket. Level 12 and bucket 3 are filled
  // in as "00012" and "003".
  return Format(format, GetIntValueInNumber(level, kLevelDigits), GetIntValueInNumber(bucket, kBucketDigits));
}

void FirebaseAnalyticsEntryFile::_TestPrint() {
  // Each label is paired with the SPrefs key of its stock, so one more row is enough to print
  // another item.
  constexpr std::pair<const char*, const char*> kStocks[] = {{"coin", DBKeys::CoinStorage},
                                                             {"RocketBombBooster", DBKeys::BombAndRocketStorage},
                                                             {"Propeller", DBKeys::DoublePropellerStorage},
                                                             {"MultiColorBooster", DBKeys::MultiColorBoosterStorage},
                                                             {"Mallet", DBKeys::MalletBoosterStorage},
                                                             {"TNT", DBKeys::BombBoosterStorage},
                                                             {"MultiRocket", DBKeys::CrossBoosterStorage},
                                                             {"MagicWand", DBKeys::MagicWandBoosterStorage}};
  std::string text = "You have :";
  for (const auto& [name, key] : kStocks) text += Concat(" \n ", name, " ", SPrefs::GetInt(key));
  DebugClass::DebugErrorMessage(text);
}
