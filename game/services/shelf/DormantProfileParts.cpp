/*
 * Keeps lists of players by episode and registers two components without behaviour.
 */
#include "game/services/shelf/DormantProfileParts.h"

#include "engine/objects/Description.h"
#include "game/core/services/GameDelegates.h"

REGISTER(FacebookProfilePicture);
REGISTER(GoogleLoginProfilePicture);
REGISTER(DisplayUserDataCollector);

void DisplayUserDataCollector::OnCreated() {
  if (!instance) instance = this;
}

void DisplayUserDataCollector::OnStart() {
  GameDelegates::onUpdateLeaderBoardUsers.Add(this, &DisplayUserDataCollector::FetchData);
}

void DisplayUserDataCollector::AddUserInList(int truckID, const UserPtr& lBUserDetail) {
  // Episode 1 is at index 0. An unknown episode or a player already in its list is ignored.
  if (!HasEpisode(truckID) || std::ranges::count(truckWiseUsers[truckID - 1], lBUserDetail) > 0) return;
  truckWiseUsers[truckID - 1].push_back(lBUserDetail);
}

// The pointer leads into truckWiseUsers, so don't keep it across changes to the lists.
const std::vector<UserPtr>* DisplayUserDataCollector::GetTruckUserByIndex(int truckID) const {
  return HasEpisode(truckID) && !truckWiseUsers[truckID - 1].empty() ? &truckWiseUsers[truckID - 1] : nullptr;
}
