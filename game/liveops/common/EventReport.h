#pragma once

#include <string_view>
#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"

// Sends an event's reports to the analytics. `name` is a constant of ByteBrewEventsHeader.
namespace EventReport {

using Rewards = std::vector<ItemAmountPair>;

void Start(std::string_view name, const Rewards& rewards = {}, std::string_view target = {});
void Complete(std::string_view name, const Rewards& rewards = {}, std::string_view target = {});
// These two report a target that the player has reached, for example a place in a contest. `rank` counts from 0, and 0
// is reported as "Target_1".
void Target(std::string_view name, int rank, const Rewards& rewards);
void Target(std::string_view name, std::string_view target, const Rewards& rewards);

// Sends a report at most once a day or once a week. The time of the last report is stored under `key`.
//
//   if (kLeagueStart.MarkSentIfDue()) EventReport::Start(ByteBrewEventsHeader::KeyLeague);
struct Guard {
  // DayOfYear ignores the year: a report of 1 May 2026 also blocks the one of 1 May 2027.
  enum Period { Day, Week, DayOfYear };

  bool WasSent() const;
  // Returns true if the report is due, and stores that it is sent now.
  bool MarkSentIfDue() const;

  std::string_view key;
  Period period;
};

}  // namespace EventReport
