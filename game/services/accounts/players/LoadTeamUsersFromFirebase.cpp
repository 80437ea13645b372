#include "game/services/accounts/players/LoadTeamUsersFromFirebase.h"

#include "engine/objects/Description.h"
#include "engine/objects/Log.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/services/InternetChecker.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/AllUsersListener.h"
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

using PlayersRead = Promise<DocumentList> (DocumentQuery::*)() const;

// Reads those players who are not in AllUsers yet, or whose record there was read before `since`.
std::vector<Promise<bool>> ReadUnknown(const LoadTeamUsersFromFirebase::Ids& userIds, PlayersRead read,
                                       DateTime since = DateTime::Min()) {
  if (!AllUsers::IsInitialized()) AllUsers::Initialize();
  std::vector<FieldValue> unknown;
  for (const std::string& id : userIds) {
    const UserPtr known = AllUsers::GetUserDetail(id);
    if (!id.empty() && (!known || known->ReadAt < since.Ticks())) unknown.emplace_back(id);
  }
  std::vector<Promise<bool>> reads;
  for (size_t first = 0; first < unknown.size(); first += kMaxAtOnce) {
    const auto some = std::span(unknown).subspan(first, std::min(kMaxAtOnce, unknown.size() - first));
    const DocumentQuery members = FirebaseDocumentPaths::GetLBDataPath().Where(
        kDocumentId, Is::OneOf, FieldValue::List({some.begin(), some.end()}));
    reads.push_back((members.*read)().Then(
        Forever(), [asked = some.size()](const DocumentList& list) { return TakeMembers(list, asked); }));
  }
  return reads;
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
                                            AfterUsersOfTeamsDataLocal(areAllRead);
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
    done(std::ranges::count(read, false) == 0);
  });
}

Promise<> LoadTeamUsersFromFirebase::AwaitUsersData(const Ids& userIds, DateTime since) {
  if (APIHandler::IsSwitchedOff()) return Promise<>::Done();
  return AllOf(ReadUnknown(userIds, &DocumentQuery::Await, since)).Then(Forever(), [] {});
}

void LoadTeamUsersFromFirebase::AddTeamMembersToAllUser(const TeamPtr& team) {
  if (CurrentTeam::IsInitialized() && CurrentTeam::Team()->TeamID == team->TeamID) LoadUsersOfTeam(team->TeamID);
}
