#include "game/social/teams/TeamManager.h"

#include <map>
#include <set>

#include "engine/cloud/DocumentClient.h"
#include "engine/cloud/Operator.h"
#include "engine/objects/Log.h"
#include "engine/objects/PerApp.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/shell/popups/WriteAnswers.h"
#include "game/social/chat/Team_Chat_Operations.h"

namespace TeamManager {
namespace {

constexpr float kPauseBeforeDeleting = 0.01f;

struct Fetched : Tracked {
  std::map<std::string, TeamPtr> FetchedTeam_Dict;
};

PerApp<Fetched> fetched;

// The teams count as being changed for as long as one lives.
struct Deleting {
  Deleting() { Mark(true); }
  ~Deleting() { Mark(false); }
  static void Mark(bool busy) {
    if (APIHandler::THIS) APIHandler::THIS->isUpdateTeams = busy;
  }
};

std::vector<TeamPtr> TakeFound(const DocumentList& found) {
  if (!found.IsFound()) DebugClass::DebugErrorMessage(Concat("NotFound: ", EnumName(found.result)));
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
      WriteAnswers::LogIfFailed(teams.At(team.Id()).Delete(), "the end of a team");
  }
}

}  // namespace

bool CanReachTeams() { return !APIHandler::IsSwitchedOff() && InternetChecker::IsConnectedtoInternet(); }

Promise<CloudResult> AddNewTeamToServer(const TeamPtr& addteam) {
  if (!CanReachTeams()) return Promise<CloudResult>::Done(CloudResult::Offline);
  const DocumentRef place = FirebaseDocumentPaths::GetLBTeamData(addteam->TeamID);
  return place.Set(addteam->ToDictionary()).Then(&*fetched, [](CloudResult result) {
    if (result == CloudResult::Done) {
      DebugClass::DebugMessageWithColor("TeamAdded", "green");
    } else {
      Log::Error("TeamNotAdded Cause : ", EnumName(result));
    }
    return result;
  });
}

Promise<CloudResult> UpdateTeamToServer(const std::string& teamId, Change change) {
  if (!CanReachTeams()) return Promise<CloudResult>::Done(CloudResult::Offline);
  const auto written = std::make_shared<TeamPtr>();
  const auto attempt = [written, teamId, change = std::move(change)](Transaction& transaction) {
    const TeamPtr team = *written = ReadTeam(transaction, teamId);
    if (!team) return;
    const TeamDetail before = *team;
    change(*team, transaction);
    WriteChanges(transaction, before, *team);
  };
  return Documents::Transact(attempt).Then(&*fetched, [written](CloudResult result) {
    if (result != CloudResult::Done) return result;
    if (*written) Adopt(*written);
    return *written ? result : CloudResult::Missing;
  });
}

TeamPtr ReadTeam(Transaction& transaction, const std::string& teamId) {
  const DocumentRef place = FirebaseDocumentPaths::GetLBTeamData(teamId);
  const Document stored = place ? transaction.Get(place) : Document();
  return stored.IsFound() ? AllTeams::ToRecord(stored) : nullptr;
}

void WriteChanges(Transaction& transaction, const TeamDetail& before, TeamDetail& after) {
  if (before.Leader == CurrentUser::User()->ID) after.Country = GameUtilities::GetCurrentCountry();
  after.LastUpdateTime = ServerClockPort::Get().CloudTime().Unix();
  const Fields old = before.ToDictionary();
  Fields changed = after.ToDictionary();
  std::erase_if(changed, [&](const auto& field) { return old.at(field.first) == field.second; });
  transaction.Update(FirebaseDocumentPaths::GetLBTeamData(before.TeamID), std::move(changed));
}

void Adopt(const TeamPtr& written) {
  AllTeams::AddOrUpdateTeamToAllTeam(written);
  if (written->TeamID == CurrentUser::User()->TeamID) CurrentTeam::UpdateTeamWithGivenTeamDetails(written);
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
  const DocumentQuery named =
      FirebaseDocumentPaths::GetLBTeamPath().Where(TeamDetail::TeamName_Path, Is::Equal, TeamName);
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
  if (!AllUsers::IsOnlineUserInitialized() || PlayerTexts::IsBlank(teamId)) return 0;
  return int(std::ranges::count_if(AllUsers::OnlineUsers(), [&](const std::string& id) {
    const UserPtr user = AllUsers::GetUserDetail(id);
    return user && user->TeamID == teamId;
  }));
}

int GetTotalUsersInTeamFromAllUsersData(std::string_view CurrentTeamId) {
  if (PlayerTexts::IsBlank(CurrentTeamId)) return 0;
  return int(
      std::ranges::count_if(AllUsers::Users(), [&](const auto& row) { return row.second->TeamID == CurrentTeamId; }));
}

Routine DeleteTeamFromServer(std::string teamid) {
  if (InternetChecker::IsInternetOff()) co_return;
  Team_Chat_Operations::DeleteChat(teamid);
  const Deleting deleting;
  co_await Seconds(kPauseBeforeDeleting);
  AllTeams::Teams().erase(teamid);
  if (const DocumentRef place = FirebaseDocumentPaths::GetLBTeamData(teamid))
    WriteAnswers::LogIfFailed(place.Delete(), "the end of a team");
  co_await NextFrame();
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
