/*
 * Hands the calls of the analytics port on to the classes of this folder and keeps no data of its
 * own. Crash reports and screens go to objects that are found through an instance pointer, and a
 * call is dropped while that pointer is null. Balance entries and game events go to static
 * functions instead, without a check here. The constructor also creates the object that carries
 * the session's components, unless a session is already running.
 */
#include "game/services/analytics/AnalyticsProvider.h"

#include "engine/objects/GameObject.h"
#include "game/services/analytics/events/ByteBrewEvents.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"
#include "game/services/analytics/events/CustomByteBrewEvents.h"
#include "game/services/analytics/playdata/TestDocEntryAreaDoc.h"
#include "game/services/analytics/records/LevelCurrencyBalanceByteBrewData.h"
#include "game/services/analytics/reports/ExceptionManager.h"
#include "game/services/analytics/reports/FirebaseAnalyticsEntryFile.h"
#include "game/services/analytics/reports/GameanalyticsEvents.h"
#include "game/services/analytics/reports/UserSessionEvents.h"

AnalyticsProvider::AnalyticsProvider() {
  // This comes before the early return below, so a restarted provider takes over the port even
  // when the session object is kept.
  Provide(this);
  // If the game restarts its services, the session goes on with the object that it already has.
  if (UserSessionEvents::instance) return;
  GameObject& session = GameObject::Create("Session");
  session.Add<CustomByteBrewEvents>();
  session.Add<UserSessionEvents>();
}

void AnalyticsProvider::StopCapturingExceptions() {
  if (ExceptionManager::Instance) ExceptionManager::Instance->StopCapturing();
}

void AnalyticsProvider::SetCrashKey(std::string_view key, std::string_view value) {
  if (const auto reports = FirebaseAnalyticsEntryFile::Instance) reports->CrashnlyticKeys(key, value);
}

void AnalyticsProvider::CrashnlyticException(std::string_view message) {
  if (const auto reports = FirebaseAnalyticsEntryFile::Instance) reports->CrashnlyticException(message);
}

void AnalyticsProvider::AddAreaEntry(const BalanceChange& entry) { TestDocEntryAreaDoc::AddEntry(entry); }

void AnalyticsProvider::AddLevelBalanceEntry(const BalanceChange& entry) {
  LevelCurrencyBalanceByteBrewData::AddEntry(entry);
}

void AnalyticsProvider::LevelIssueEvent(const EventParameters& parameters) {
  ByteBrewEvents::LevelIssueEvent(parameters);
}

void AnalyticsProvider::DownloadEvent(const EventParameters& parameters) { ByteBrewEvents::DownloadEvent(parameters); }

void AnalyticsProvider::LogScreen(std::string_view screen) {
  if (UserSessionEvents::instance) UserSessionEvents::instance->LogScreen(screen);
}

void AnalyticsProvider::ProgressionEvent(std::string_view status, int level) {
  ByteBrewEvents::ProgressionEvent(status, level);
}

void AnalyticsProvider::OnLogRatingStarEvent(int stars) { GameanalyticsEvents::OnLogRatingStarEvent(stars); }

void AnalyticsProvider::CollectTargetEvent(std::string_view event, int level, std::string_view target,
                                           const std::vector<ItemAmountPair>& rewards) {
  // The numbers that aren't set here stay 0, and ToDictionary leaves them out. For level 57 with
  // 50 coins, the event holds the level, the target, the day of the week and one entry of 50 for
  // the coins. With an empty `event`, GameEventsEvent sends nothing.
  const ByteBrewGameEvents payload{.Level = level, .Target = std::string(target), .EventReward = rewards};
  ByteBrewEvents::GameEventsEvent(event, payload.ToDictionary());
}
