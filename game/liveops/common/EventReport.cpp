/*
 * Builds the analytics payloads for an event's start, its completion and its reached targets, and
 * adds the player's present level to each before it is sent. These senders don't limit how often
 * they run. That is left to Guard, which keeps a time as text under its key: MarkSentIfDue asks
 * WasSent, and writes the new time before the caller sends the report.
 */
#include "game/liveops/common/EventReport.h"

#include "engine/objects/Strings.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/framework/clock/ServerTimeCheckController.h"
#include "game/services/analytics/events/ByteBrewEvents.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"

namespace {

// WasSent must be able to read what MarkSentIfDue wrote, so both use this form. After a change,
// times that are already stored might no longer parse, and their reports would be sent again.
constexpr char kReportMomentForm[] = "MM/dd/yyyy HH:mm:ss";

int ReportedLevel() { return SPrefs::GetInt(DBKeys::Level); }

void SendEventReport(std::string_view name, ByteBrewGameEvents payload) {
  payload.Level = ReportedLevel();
  ByteBrewEvents::GameEventsEvent(name, payload.ToDictionary());
}

}  // namespace

void EventReport::Start(std::string_view name, const Rewards& rewards, std::string_view target) {
  SendEventReport(
      name,
      {.Event_Start = 1, .Event_Start_Level = ReportedLevel(), .Target = std::string(target), .EventReward = rewards});
}

void EventReport::Complete(std::string_view name, const Rewards& rewards, std::string_view target) {
  SendEventReport(name, {.Event_Complete = 1,
                         .Event_Complete_Level = ReportedLevel(),
                         .Target = std::string(target),
                         .EventReward = rewards});
}

void EventReport::Target(std::string_view name, int rank, const Rewards& rewards) {
  // Rank 2 is reported as "Target_3".
  Target(name, Concat("Target_", rank + 1), rewards);
}

void EventReport::Target(std::string_view name, std::string_view target, const Rewards& rewards) {
  SendEventReport(name, {.Target = std::string(target), .EventReward = rewards});
}

bool EventReport::Guard::WasSent() const {
  const std::optional<DateTime> sent = DateTime::Parse(SPrefs::GetString(key), kReportMomentForm);
  // Nothing stored yet, or text that doesn't parse, counts as not sent.
  if (!sent) return false;
  if (period == DayOfYear) return sent->DayOfYear() == GameUtilities::Now().DayOfYear();
  return period == Day ? ServerTimeCheckController::CheckIsCurrentDay(sent->Ticks())
                       : ServerTimeCheckController::CheckIsCurrentWeek(sent->Ticks());
}

bool EventReport::Guard::MarkSentIfDue() const {
  if (WasSent()) return false;
  // The time is stored before the caller sends anything, so a report that fails afterwards isn't
  // repeated in the same period.
  SPrefs::SetString(key, GameUtilities::Now().ToText(kReportMomentForm));
  return true;
}
