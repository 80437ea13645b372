#include "game/social/community/TeamsProvider.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Promise.h"
#include "game/services/accounts/records/TeamDetail.h"
#include "game/social/community/CommunityPopupCotroller.h"

void TeamsProvider::AddNewTeamToServer(const std::shared_ptr<TeamDetail>& /*team*/) {}

void TeamsProvider::InitializeChatHistory() {}

void TeamsProvider::CloseTeamChat() {}

Promise<> TeamsProvider::LeaveTeam(const std::string& /*teamId*/) { return Promise<>::Done(); }

void TeamsProvider::SetOnlineUsersCount() {
  if (CommunityPopupCotroller::THIS) CommunityPopupCotroller::THIS->SetOnlineUsersCount();
}

void TeamsProvider::ViewTeamClick(const std::string& /*teamId*/, GameObject& /*beside*/) {}
