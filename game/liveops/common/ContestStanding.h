#pragma once

#include <string_view>

#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/LiveEvents.h"

// Returns the round of a contest's stored group, and whether the player has claimed its prize. Use it for
// LiveEvent::standing.
LiveEvent::Standing ContestStanding(const EventEntries& stored, std::string_view schedule, std::string_view groupKey);

// Returns a contest's row for the register of live events. The contest must store its group under `groupKey`, and the
// player's points under `pointsKey`.
template <class Contest>
LiveEvent ContestRow(AllEvents id, const char* schedule, const char* groupKey, const char* pointsKey) {
  return {.id = id,
          .claimReached = [] { return Contest::instance->TakePrize(); },
          .isWon = &LiveEvents::IsWonByAnyPrize,
          .schedule = schedule,
          .keys = {groupKey, pointsKey},
          .standing =
              [=](const EventEntries& stored) {
                LiveEvent::Standing standing = ContestStanding(stored, schedule, groupKey);
                // Points are compared, not added up, because each device may have made a group of its own. The device
                // with more points keeps its record.
                standing.progress.push_back(stored.Number(pointsKey));
                return standing;
              },
          .group = {groupKey, pointsKey},
          .hasClaim =
              [] {
                const Ref<Contest> contest = Contest::instance;
                return contest && contest->HasNewsFeedClaim();
              }};
}
