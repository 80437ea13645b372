/*
 * Turns the fields of a live event into the list of parameters that is sent with it. Fields
 * without a useful value are skipped, so one struct serves the start, the targets and the
 * completion of an event.
 */
#include "game/services/analytics/events/ByteBrewGameEvents.h"

#include "engine/objects/Ordered.h"
#include "engine/objects/Strings.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/items/RewardableItemEnum.h"

EventParameters ByteBrewGameEvents::ToDictionary() const {
  const std::pair<const char*, int> numbers[] = {{"Level", Level},
                                                 {"Event_Start", Event_Start},
                                                 {"Event_Start_Level", Event_Start_Level},
                                                 {"Event_Start_Order", Event_Start_Order},
                                                 {"Event_Complete", Event_Complete},
                                                 {"Event_Complete_Level", Event_Complete_Level},
                                                 {"Event_Complete_Order", Event_Complete_Order}};
  EventParameters parameters;
  for (const auto& [key, number] : numbers) {
    // Negative numbers are left out too, not just 0.
    if (number > 0) parameters.emplace_back(key, Concat(number));
  }
  // Added without a condition, so the list is never empty. The format gives the full name of the
  // day, such as "Monday".
  parameters.emplace_back("WeekDay", GameUtilities::Now().ToText("dddd"));
  if (!Target.empty()) parameters.emplace_back("Target", Target);
  OrderedMap<std::string, int> sums;
  for (const ItemAmountPair& reward : EventReward) {
    // Adding up first keeps each item to one parameter: rewards of 50 and 100 coins become a
    // single entry of 150. Rewards without a positive amount don't create an entry.
    if (reward.amount > 0) sums[EnumName(reward.itemType)] += reward.amount;
  }
  for (const auto& [item, sum] : sums) parameters.emplace_back(item, Concat(sum));
  return parameters;
}
