#include "game/services/accounts/players/LoadTeamUsersFromFirebase.h"

#include <set>

#include "engine/objects/Description.h"
#include "engine/objects/Log.h"
#include "engine/objects/PerApp.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/InternetChecker.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/AllUsersListener.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/LeaderBoardDelegates.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/CurrentTeam.h"

REGISTER(LoadTeamUsersFromFirebase);

namespace {

// The maximum number of ids in one query. The database refuses larger queries.
constexpr size_t kMaxAtOnce = 100;

bool TakeMembers(const DocumentList& list, size_t asked) {
  for (size_t i = 0; i < asked; ++i) APIHandler::Count(&APIHandler::FirebaseReadRequestCount);
  if (!list.IsFound()) Log::Warning("FirebaseUserDataBase LoadUsersData Fail With Exception : ", EnumName(list.result));
  for (const Document& read : list) {
    const UserPtr user = UserManager::ToRecord(read);
    if (PlayerTexts::IsBlank(user->DisplayName)) user->DisplayName = PlayerTexts::InventName();
    AllUsers::AddOrUpdateUserToAllUser(user);
  }
  return list.IsFound();
}

bool AreAllTrue(const std::vector<bool>& answers) { return std::ranges::count(answers, false) == 0; }

using PlayersRead = Promise<DocumentList> (DocumentQuery::*)() const;

// A query that may still be running. `begunAt` is in ticks.
struct MembersQuery {
  PlayersRead read;
  int64_t begunAt;
  std::set<std::string> ids;
  Promise<bool> answer;
};

PerApp<std::vector<MembersQuery>> membersQueries;

// Reads those players who are not in AllUsers yet, or whose record there was read before `since` or before changes were
// missed. Waits for the queries that are running already, instead of asking for the same players again: when the game
// starts, several callers want the player's team mates. Only joins queries of the same kind, because `Await` doesn't
// tell that a read has failed.
std::vector<Promise<bool>> ReadUnknown(const LoadTeamUsersFromFirebase::Ids& userIds, PlayersRead read,
                                       DateTime since = DateTime::Min()) {
  if (!AllUsers::IsInitialized()) AllUsers::Initialize();
  std::set<std::string> unknown(userIds.begin(), userIds.end());
  since = std::max(since, AllUsersListener::LastGap());
  std::erase_if(unknown, [since](const std::string& id) {
    const UserPtr known = AllUsers::GetUserDetail(id);
    // After each pause, UserManager reads the player's own record.
    return id.empty() || (known && (known->ReadAt >= since.Ticks() || id == CurrentUser::User()->ID));
  });
  std::vector<Promise<bool>> answers;
  std::erase_if(*membersQueries, [](const MembersQuery& query) { return !query.answer.IsPending(); });
  for (const MembersQuery& query : *membersQueries) {
    if (query.read != read || query.begunAt < since.Ticks()) continue;
    const auto isAsked = [&](const std::string& id) { return query.ids.contains(id); };
    if (std::erase_if(unknown, isAsked) > 0) answers.push_back(query.answer);
  }
  while (!unknown.empty()) {
    std::set<std::string> some;
    while (!unknown.empty() && some.size() < kMaxAtOnce) some.insert(unknown.extract(unknown.begin()));
    const DocumentQuery members =
        FirebaseDocumentPaths::GetLBDataPath().Where(kDocumentId, Is::OneOf, FieldValue::ListOf(some));
    answers.push_back((members.*read)().Then(
        Forever(), [asked = some.size()](const DocumentList& list) { return TakeMembers(list, asked); }));
    membersQueries->push_back({read, GameUtilities::Now().Ticks(), std::move(some), answers.back()});
  }
  return answers;
}

}  // namespace

void LoadTeamUsersFromFirebase::Describe(Description<LoadTeamUsersFromFirebase>& type) {
  type.Field("firebaseUserFetchMode", &LoadTeamUsersFromFirebase::firebaseUserFetchMode);
}

void LoadTeamUsersFromFirebase::OnCreated() {
  if (!Instance) Instance = this;
}

void LoadTeamUsersFromFirebase::OnEnabled() {
  LeaderBoardTeamDelegates::onAddTeam.AddWhileEnabled(this, &LoadTeamUsersFromFirebase::AddTeamMembersToAllUser);
  LeaderBoardTeamDelegates::onUpdateTeam.AddWhileEnabled(this, &LoadTeamUsersFromFirebase::AddTeamMembersToAllUser);
  // The player has joined another team, or its leader has admitted them.
  AllUsersListener::onUpdateCurrentTeam.AddWhileEnabled(this, &LoadTeamUsersFromFirebase::AddTeamMembersToAllUser);
}

void LoadTeamUsersFromFirebase::LoadUsersOfTeam(const std::string& teamId, Callback<bool> AfterUsersOfTeamsDataLocal) {
  LoadUsersData(GetUsersOfTeam(teamId), {this, [AfterUsersOfTeamsDataLocal] { AfterUsersOfTeamsDataLocal(true); }});
}

void LoadTeamUsersFromFirebase::LoadUsersOfTeams(const Ids& teamsId, Callback<bool> AfterUsersOfTeamsDataLocal) {
  const bool areTeamsKnown =
      std::ranges::all_of(teamsId, [](const std::string& id) { return AllTeams::GetTeamDetail(id) != nullptr; });
  LoadUsersData(GetUsersOfTeam(teamsId), {this, [=, this](bool areAllRead) {
                                            IsUsersOfTeamsDataLoaded |= areTeamsKnown && areAllRead;
                                            AfterUsersOfTeamsDataLocal(true);
                                          }});
}

LoadTeamUsersFromFirebase::Ids LoadTeamUsersFromFirebase::GetUsersOfTeam(const std::string& teamId) {
  const TeamPtr team = AllTeams::GetTeamDetail(teamId);
  // Players who have left the team recently may still have points in its events.
  return team ? PlayerTexts::SplitIds(Concat(team->TeamUserIDs, ",", team->FormerUserIDs)) : Ids();
}

LoadTeamUsersFromFirebase::Ids LoadTeamUsersFromFirebase::GetUsersOfTeam(const Ids& teamsId) {
  Ids members;
  for (const std::string& teamId : teamsId) std::ranges::move(GetUsersOfTeam(teamId), std::back_inserter(members));
  return members;
}

void LoadTeamUsersFromFirebase::LoadUsersData(const Ids& userIds, Callback<bool> actionToCallOnOperationCompleted,
                                              DateTime since) {
  const Callback<bool> done = std::move(actionToCallOnOperationCompleted);
  if (APIHandler::IsSwitchedOff() || InternetChecker::IsInternetOff()) return done(false);
  AllOf(ReadUnknown(userIds, &DocumentQuery::Get, since)).Then(Forever(), [done](const std::vector<bool>& read) {
    done(AreAllTrue(read));
  });
}

Promise<bool> LoadTeamUsersFromFirebase::AwaitUsersData(const Ids& userIds) {
  if (APIHandler::IsSwitchedOff()) return Promise<bool>::Done(false);
  return AllOf(ReadUnknown(userIds, &DocumentQuery::Await)).Then(Forever(), &AreAllTrue);
}

void LoadTeamUsersFromFirebase::AddTeamMembersToAllUser(const TeamPtr& team) {
  if (CurrentTeam::IsInitialized() && CurrentTeam::Team()->TeamID == team->TeamID) LoadUsersOfTeam(team->TeamID);
}
