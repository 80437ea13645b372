#pragma once

#include <string_view>
#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"

// What an event tells the analytics, under its name of ByteBrewEventsHeader.
namespace EventReport {

using Rewards = std::vector<ItemAmountPair>;

void Start(std::string_view name, const Rewards& rewards = {}, std::string_view target = {});
void Complete(std::string_view name, const Rewards& rewards = {}, std::string_view target = {});
// `rank` counts from 0.
void Target(std::string_view name, int rank, const Rewards& rewards);
void Target(std::string_view name, std::string_view target, const Rewards& rewards);

// Keeps a report from being sent twice in a day, or in a week: the time of the last one is stored under the key.
//   if (kLeagueStart.Take()) EventReport::Start(ByteBrewEventsHeader::KeyLeague);
struct Guard {
  // DayOfYear does not look at the year.
  enum Period { Day, Week, DayOfYear };

  bool IsAlreadyAdded() const;
  // True when the report is due; from then on it counts as sent.
  bool MarkSentIfDue() const;

  std::string_view key;
  Period period;
};

}  // namespace EventReport
