#pragma once

#include <string_view>

#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/LiveEvents.h"

// The period of a contest's stored group and whether its player has claimed, for LiveEvent::standing.
LiveEvent::Standing ContestStanding(const EventEntries& stored, std::string_view schedule, std::string_view groupKey);

// All that the register wants to know of a contest whose group stands under one key, and the player's points under
// another: what it owes at a reset, what goes along to his other devices, its marks.
template <class Contest>
LiveEvent ContestRow(AllEvents id, const char* schedule, const char* groupKey, const char* pointsKey,
                     const char* service = nullptr) {
  return {.id = id,
          .claimReached = [] { return Contest::instance->TakePrize(); },
          .isWon = &LiveEvents::IsWonByAnyPrize,
          .service = service,
          .schedule = schedule,
          .keys = {groupKey, pointsKey},
          .standing =
              [=](const EventEntries& stored) {
                LiveEvent::Standing standing = ContestStanding(stored, schedule, groupKey);
                // Two groups may have been begun on two devices, so nobody adds them up.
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
