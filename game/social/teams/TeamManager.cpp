#include "game/social/teams/TeamManager.h"

#include <map>
#include <set>

#include "engine/cloud/DocumentClient.h"
#include "engine/cloud/Documents.h"
#include "engine/cloud/Operator.h"
#include "engine/objects/Log.h"
#include "engine/objects/PerApp.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/deeds/TeamDeeds.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/players/Presence.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/shell/popups/CloudErrors.h"
#include "game/social/chat/Team_Chat_Operations.h"

namespace TeamManager {
namespace {

constexpr float kPauseBeforeDeleting = 0.01f;

struct Fetched : Tracked {
  std::map<std::string, TeamPtr> FetchedTeam_Dict;
};

PerApp<Fetched> fetched;

// Marks the lists of teams as being changed while this object exists.
struct Deleting {
  Deleting() { Mark(true); }
  ~Deleting() { Mark(false); }
  static void Mark(bool busy) {
    if (APIHandler::THIS) APIHandler::THIS->isUpdateTeams = busy;
  }
};

std::vector<TeamPtr> TakeFound(const DocumentList& found) {
  if (!found.IsFound()) CloudErrors::ShowToast(found.result);
  std::vector<TeamPtr> teams;
  for (const Document& document : found) {
    fetched->FetchedTeam_Dict[document.Id()] = teams.emplace_back(AllTeams::ToRecord(document));
    AllTeams::AddOrUpdateTeamToAllTeam(teams.back());
  }
  return teams;
}

Routine DeleteDocuments(bool onlyBroken) {
  const Deleting deleting;
  co_await Seconds(kPauseBeforeDeleting);
  const CollectionRef teams = AsOperator().In(FirebaseDocumentPaths::GetLBTeamPath().Path());
  const std::optional<DocumentList> all = co_await teams.Get();
  if (!all) co_return;
  std::set<std::string> met;
  for (const Document& team : *all) {
    const std::optional<int64_t> members = team[TeamDetail::Member_Path].AsInteger();
    if (onlyBroken && (!members || !team.Has(TeamDetail::TeamID_Path))) co_return;
    const std::string id = team[TeamDetail::TeamID_Path].Text();
    if (!onlyBroken || !met.insert(id).second || id.empty() || members == 0)
      CloudErrors::LogIfFailed(AsOperator().At(team.path).Delete(), "the end of a team");
  }
}

}  // namespace

bool CanReachTeams() { return !APIHandler::IsSwitchedOff() && InternetChecker::IsConnectedtoInternet(); }

Promise<CloudResult> AddNewTeamToServer(const TeamPtr& addteam) {
  if (!CanReachTeams()) return Promise<CloudResult>::Done(CloudResult::Offline);
  const DocumentRef place = AsOperator().At(FirebaseDocumentPaths::GetLBTeamData(addteam->TeamID).Path());
  return place.Set(addteam->ToDictionary()).Then(&*fetched, [](CloudResult result) {
    if (result == CloudResult::Done) {
      DebugClass::DebugMessageWithColor("TeamAdded", "green");
    } else {
      Log::Error("TeamNotAdded Cause : ", EnumName(result));
    }
    return result;
  });
}

Fields FormOf(const TeamDetail& team) {
  return {{TeamDetail::TeamName_Path, team.TeamName},
          {TeamDetail::TeamDESC_Path, team.TeamDESC},
          {TeamDetail::TeamType_Path, team.TeamType},
          {TeamDetail::TeamIcon_Path, team.TeamIcon},
          {TeamDetail::RequiredLevel_Path, team.RequiredLevel},
          {TeamDetail::Country_Path, GameUtilities::GetCurrentCountry()}};
}

Promise<DeedAnswer> UpdateTeamToServer(const std::string& teamId, const TeamDetail& form) {
  if (!CanReachTeams()) return Promise<DeedAnswer>::Done({.result = CloudResult::Offline});
  return Documents::Do(TeamDeeds::Edit(teamId, FormOf(form))).Then(&*fetched, [](const DeedAnswer& answer) {
    if (answer.IsDone()) Adopt(answer);
    return answer;
  });
}

Promise<CloudResult> Repair(const std::string& teamId) {
  if (!CanReachTeams()) return Promise<CloudResult>::Done(CloudResult::Offline);
  return Documents::Do(TeamDeeds::Repair(teamId)).Then(&*fetched, [](const DeedAnswer& answer) {
    if (answer.IsDone()) Adopt(answer);
    return answer.result;
  });
}

void Adopt(const TeamPtr& written) {
  AllTeams::AddOrUpdateTeamToAllTeam(written);
  if (written->TeamID == CurrentUser::User()->TeamID) CurrentTeam::UpdateTeamWithGivenTeamDetails(written);
}

void Adopt(const DeedAnswer& answer) {
  for (const FieldValue& team : answer.values["teams"].Items()) {
    const std::string id = team[TeamDetail::TeamID_Path].Text();
    Adopt(std::make_shared<TeamDetail>(team.Members(), id));
  }
}

Promise<TeamPtr> GetTeamFromServerByTeamID(const std::string& TeamID) {
  if (!CanReachTeams()) return Promise<TeamPtr>::Done(nullptr);
  const auto cached = fetched->FetchedTeam_Dict.find(TeamID);
  if (cached != fetched->FetchedTeam_Dict.end()) {
    if (const TeamPtr stored = AllTeams::GetTeamDetail(TeamID)) cached->second = stored;
    return Promise<TeamPtr>::Done(cached->second);
  }
  if (const TeamPtr stored = AllTeams::GetTeamDetail(TeamID)) return Promise<TeamPtr>::Done(stored);
  return AllTeams::GetOrRead(TeamID).Then(&*fetched, [TeamID](const TeamPtr& team) {
    if (team) fetched->FetchedTeam_Dict[TeamID] = team;
    return team;
  });
}

Promise<std::vector<TeamPtr>> GetTeamsFromServerByTeamName(const std::string& TeamName) {
  using Found = Promise<std::vector<TeamPtr>>;
  if (!CanReachTeams()) return Found::Done({});
  for (const auto& [id, team] : AllTeams::Teams()) {
    if (team->TeamName == TeamName) return Found::Done({team});
  }
  // Read the largest teams first. Otherwise somebody could found a hundred empty teams with the same name and hide the
  // real one.
  const DocumentQuery named = FirebaseDocumentPaths::GetLBTeamPath()
                                  .Where(TeamDetail::TeamName_Path, Is::Equal, TeamName)
                                  .OrderBy(TeamDetail::Member_Path, Sorted::Down);
  return named.Get().Then(&*fetched, &TakeFound);
}

TeamPtr GetTeamDetails(std::string_view TeamId) {
  return APIHandler::IsLoadedUsersAndTeams() && !PlayerTexts::IsBlank(TeamId) ? AllTeams::GetTeamDetail(TeamId)
                                                                              : nullptr;
}

bool IsJoinedTheTeam() {
  if (!CurrentUser::IsInitialize()) {
    DebugClass::DebugErrorMessage("UserLefts team left due to user Load Issue");
    return false;
  }
  if (CurrentUser::User()->TeamID.empty()) return false;
  if (AllTeams::GetTeamDetail(CurrentUser::User()->TeamID)) return true;
  DebugClass::DebugErrorMessage("UserLefts team left due to team Load Issue");
  return false;
}

int GetOnlineTeamMembersCount() {
  const std::string teamId = CurrentUser::User()->TeamID;
  if (PlayerTexts::IsBlank(teamId)) return 0;
  return int(std::ranges::count_if(AllUsers::Users(), [&](const auto& row) {
    return row.second->TeamID == teamId && Presence::IsOnline(*row.second);
  }));
}

int GetTotalUsersInTeamFromAllUsersData(std::string_view CurrentTeamId) {
  if (PlayerTexts::IsBlank(CurrentTeamId)) return 0;
  return int(
      std::ranges::count_if(AllUsers::Users(), [&](const auto& row) { return row.second->TeamID == CurrentTeamId; }));
}

void DeleteAllTeams() {
  if (!DebugClass::IsDebuggablePlatform() || InternetChecker::IsInternetOff() || !APIHandler::THIS) return;
  Team_Chat_Operations::DeleteAllChat();
  APIHandler::THIS->Run(DeleteDocuments(false));
}

void DeleteNulliDTeams() {
  if (DebugClass::IsDebuggablePlatform() && CanReachTeams() && APIHandler::THIS)
    APIHandler::THIS->Run(DeleteDocuments(true));
}

}  // namespace TeamManager
