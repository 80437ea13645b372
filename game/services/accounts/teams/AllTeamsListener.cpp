/*
 * Feeds AllTeams and CurrentTeam with what the database reports about teams. A start checks the
 * connection and the scene, waits, and then opens one listener on the teams, ordered by score. The
 * listener only puts its changes in a queue. A routine takes them out in small groups, turns each
 * document into a record and applies it, then sorts the teams, marks them as loaded and calls back
 * whoever waited.
 */
#include "game/services/accounts/teams/AllTeamsListener.h"

#include <deque>

#include "engine/motion/Tween.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Routine.h"
#include "game/core/app/SceneNames.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/LeaderBoardDelegates.h"
#include "game/services/accounts/players/LoadTeamUsersFromFirebase.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/CurrentTeam.h"

namespace AllTeamsListener {
namespace {

constexpr int processUsersPerFrame = 20;
constexpr int collectGCAfterUserProcessed = 100;
constexpr float kPauseSeconds = 0.01f;

struct State : Tracked {
  Listening allteamlistener;
  bool teamlistening = false;
  bool needsUpdate = false;
  Callback<bool> whenLoaded;
  // The changes from the database that are not applied yet. All go through this one queue, so that the changes of a
  // team are applied in their order.
  std::deque<std::pair<Change, Document>> waiting;
  Running applying;
};

PerApp<State> state;

bool CanListen() { return !APIHandler::IsSwitchedOff() && InternetChecker::IsConnectedtoInternet(); }

// Without the check for a blank id, a player without a team would match a document whose TeamID is
// empty.
bool IsOwnTeam(const TeamDetail& team) {
  const std::string& own = CurrentUser::User()->TeamID;
  return MyLoginManager::IsLoggedIn() && !PlayerTexts::IsBlank(own) && own == team.TeamID;
}

void Remove(const TeamPtr& team) {
  APIHandler::Count(&APIHandler::FirebaseDeleteRequestCount);
  AllTeams::RemoveTeam(team);
  // Puts an empty record in place before the event is raised, so its handlers no longer find the
  // removed team in CurrentTeam.
  if (IsOwnTeam(*team)) CurrentTeam::Initialize();
  LeaderBoardTeamDelegates::RaiseOnRemoveTeam(team);
}

// Removes the player's own team, but only if its document is gone. The server reports only the best few thousand teams.
// A team that drops out of these is reported as removed, but still exists.
void RemoveIfGone(const TeamPtr& team) {
  FirebaseDocumentPaths::GetLBTeamData(team->TeamID).Get().Then(&*state, [team](const Document& now) {
    if (now.result == CloudResult::Missing) Remove(team);
  });
}

Routine AfterListenerGetSnapShotActionIE() {
  for (int teamsProcessed = 0; !state->waiting.empty(); ++teamsProcessed) {
    // Breaks a long queue into short pieces, so the game can go on in between. With 100 waiting
    // teams, this pauses before the 21st, 41st, 61st and 81st, and the next line adds a pause
    // before the 100th.
    if (teamsProcessed > 0 && teamsProcessed % processUsersPerFrame == 0) co_await UnscaledSeconds(kPauseSeconds);
    if ((teamsProcessed + 1) % collectGCAfterUserProcessed == 0) co_await UnscaledSeconds(kPauseSeconds);
    const std::pair<Change, Document> next = std::move(state->waiting.front());
    state->waiting.pop_front();
    AfterListenerGetSnapShotAction(next.first, AllTeams::ToRecord(next.second));
  }
  // Sorts once for the whole queue, not after each change. An empty report gets here too, so the
  // teams count as loaded even if there are none.
  AllTeams::SortAllTeams();
  AllTeams::isTeamsLoaded() = true;
  // Empties the slot before the call, so the callback runs only once and may itself store a new
  // one without losing it.
  std::exchange(state->whenLoaded, {})(true);
  GameDelegates::RaiseOnUpdateLeaderBoardTeams();
  if (LoadTeamUsersFromFirebase::Instance)
    LoadTeamUsersFromFirebase::Instance->LoadUsersOfTeam(CurrentTeam::Team()->TeamID);
}

void Hear(const DocumentChanges& heard) {
  state->needsUpdate = true;
  for (const Document& document : heard.removed) state->waiting.emplace_back(Change::Removed, document);
  for (const Document& document : heard.added) state->waiting.emplace_back(Change::Added, document);
  for (const Document& document : heard.modified) state->waiting.emplace_back(Change::Modified, document);
  // A running routine checks the queue again after each team, so it also picks up what was just
  // added.
  if (!state->applying) state->applying = RunFor(&*state, AfterListenerGetSnapShotActionIE());
}

}  // namespace

void WaitTeamListenig(float time, Callback<bool> AfterUserAndTeamDataUpdated) {
  if (!CanListen() || Scenes::Active().Name() != SceneNames::kMain) return AfterUserAndTeamDataUpdated(false);
  // Marks the start before the delay begins, so a second call in that time doesn't plan another.
  if (std::exchange(state->teamlistening, true)) return AfterUserAndTeamDataUpdated(true);
  Tween::After(&*state, time, [AfterUserAndTeamDataUpdated] { TeamsListening(AfterUserAndTeamDataUpdated); });
}

void TeamsListening(Callback<bool> AfterUserAndTeamDataUpdated) {
  const CollectionRef teams = FirebaseDocumentPaths::GetLBTeamPath();
  if (!CanListen() || !teams) {
    // The start has failed. Unless an older listener is still active, this lets a later call try
    // again.
    state->teamlistening = state->allteamlistener.IsActive();
    return AfterUserAndTeamDataUpdated(true);
  }
  if (!CurrentUser::IsInitialize()) CurrentUser::Initialize();
  if (!AllUsers::IsInitialized()) AllUsers::Initialize();
  AllTeams::isTeamsLoaded() = false;
  ResetListenerIfNeeded();
  state->teamlistening = true;
  state->allteamlistener = teams.OrderBy(TeamDetail::TeamScore_Path, Sorted::Down).Listen(&*state, Hear);
  // If an earlier caller still waits, it is answered now, because there is room for only one
  // callback.
  std::exchange(state->whenLoaded, std::move(AfterUserAndTeamDataUpdated))(true);
}

void ResetListenerIfNeeded() { state->allteamlistener.Stop(); }

bool& IsNeedTeamsUpdate() { return state->needsUpdate; }

bool IsTeamEmpty(const TeamDetail& team) { return team.Member == 0 || PlayerTexts::IsBlank(team.TeamUserIDs); }

void AfterListenerGetSnapShotAction(Change change, const TeamPtr& listenteam) {
  if (IsTeamEmpty(*listenteam)) return;
  if (change == Change::Removed) return IsOwnTeam(*listenteam) ? RemoveIfGone(listenteam) : Remove(listenteam);
  AllTeams::AddOrUpdateTeamToAllTeam(listenteam);
  if (IsOwnTeam(*listenteam)) CurrentTeam::UpdateTeamWithGivenTeamDetails(listenteam);
  const bool added = change == Change::Added;
  APIHandler::Count(added ? &APIHandler::FirebaseReadRequestCount : &APIHandler::FirebaseUpdateRequestCount);
  (added ? LeaderBoardTeamDelegates::RaiseOnAddTeam : LeaderBoardTeamDelegates::RaiseOnUpdateTeam)(listenteam);
}

}  // namespace AllTeamsListener
