/*
 * Connects TeamsPort to the team manager, the team chat and the popups, and keeps no state of its
 * own. Membership toasts go through SayAtHome, which starts a routine that waits for the main
 * scene. Toasts and leaving run on APIHandler::THIS, so without it a toast is dropped and
 * LeaveTeam returns a promise that is already done.
 */
#include "game/social/community/TeamsProvider.h"

#include "engine/objects/Scenes.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"
#include "engine/ui/Terms.h"
#include "game/core/app/SceneNames.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/records/TeamDetail.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/shell/popups/CloudErrors.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/CurrentTeam_ChatManager.h"
#include "game/social/chat/TeamChatHistory.h"
#include "game/social/chat/screen/ViewTeamButtonController.h"
#include "game/social/community/CommunityPopupCotroller.h"
#include "game/social/teams/LeaveCurrentTeam.h"
#include "game/social/teams/TeamManager.h"

namespace {

constexpr char kTakenIn[] = "You Joined the Team";
constexpr char kTakenOut[] = "Please refresh, You are not a member of this team";

// The active main scene alone isn't enough: the loading and preloader scenes must both be gone
// too.
bool IsHomeInSight() {
  const bool isCurtainDown = Scenes::Get(SceneNames::kLoading) || Scenes::Get(SceneNames::kPreloader);
  return Scenes::Active().Name() == SceneNames::kMain && !isCurtainDown;
}

// Takes the text by value because the routine outlives the call that starts it. A reference could
// dangle during the wait.
Routine SayWhenHome(std::string text) {
  co_await Until(&IsHomeInSight);
  ToastMessageController::Show(text, false);
}

}  // namespace

void TeamsProvider::SayAtHome(std::string text) {
  if (APIHandler::THIS) RunFor(APIHandler::THIS, SayWhenHome(std::move(text)));
}

// Only the presence of the key counts. Its value isn't read.
bool TeamsProvider::IsInTeam() const { return SPrefs::HasKey(PlayerTexts::kTeamIdKey); }

void TeamsProvider::AddNewTeamToServer(const std::shared_ptr<TeamDetail>& team) {
  // Nothing waits for the server here. A failure is only logged, so the caller doesn't learn of
  // it.
  CloudErrors::LogIfFailed(TeamManager::AddNewTeamToServer(team), "a new team");
}

void TeamsProvider::InitializeChatHistory() { TeamChatHistory::Initialize(); }

void TeamsProvider::CloseTeamChat() { CurrentTeam_ChatManager::FlusOldChatPanel(); }

void TeamsProvider::SayMembership(bool isMember) { SayAtHome(Terms::Get(isMember ? kTakenIn : kTakenOut)); }

Promise<> TeamsProvider::LeaveTeam(const std::string& /*teamId*/) {
  if (!APIHandler::THIS) return Promise<>::Done();
  // The promise is resolved by the callback that LeaveQuietly receives, so callers can wait until
  // the routine reports back.
  const auto left = Promise<>::OwnedBy(APIHandler::THIS);
  APIHandler::THIS->Run(LeaveCurrentTeam::LeaveQuietly({Forever(), [left] { left.Resolve(); }}));
  return left;
}

void TeamsProvider::SetOnlineUsersCount() {
  if (CommunityPopupCotroller::THIS) CommunityPopupCotroller::THIS->SetOnlineUsersCount();
}

void TeamsProvider::ShowTeam(const std::string& teamId) {
  // If AllTeams returns null for the id, nothing opens.
  if (const TeamPtr team = AllTeams::GetTeamDetail(teamId)) ViewButtonScript::Open(team);
}
