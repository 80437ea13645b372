#include "game/social/teams/TeamMembership.h"

#include <climits>

#include "engine/cloud/Documents.h"
#include "engine/objects/Strings.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/EventPeriodsPort.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/shell/popups/WriteAnswers.h"
#include "game/social/teams/TeamManager.h"
#include "game/social/teams/TeamViews.h"

namespace TeamMembership {
namespace {

// The counts come from other devices, and may be anything.
int Plus(int count, int64_t change, int least) { return int(std::clamp<int64_t>(count + change, least, INT_MAX)); }

bool Lists(const TeamDetail& team, const std::string& id) { return std::ranges::count(IdsOf(team), id) > 0; }

Outcome OutcomeOf(CloudResult result) {
  if (result == CloudResult::Missing) return Outcome::Gone;
  return result == CloudResult::Done ? Outcome::Done : Outcome::Failed;
}

std::string StoredTeamOf(Transaction& transaction, const std::string& playerId) {
  return transaction.Get(FirebaseDocumentPaths::GetLBUserData(playerId))[LBUserDetail::TeamID_Path].Text();
}

void ClearTeamOf(Transaction& transaction, const std::string& playerId, const std::string& teamId) {
  if (StoredTeamOf(transaction, playerId) != teamId) return;
  transaction.Update(FirebaseDocumentPaths::GetLBUserData(playerId),
                     UserManager::Stamped({{LBUserDetail::TeamID_Path, ""}}));
}

void TakeOut(TeamDetail& team, const LBUserDetail& member, int leastScore) {
  if (team.CoLeader == member.ID) team.CoLeader.clear();
  std::vector<std::string> ids = IdsOf(team);
  if (std::erase(ids, member.ID) == 0) return;
  team.TeamUserIDs = Strings::Join(ids, ",");
  team.Member = Plus(team.Member, -1, 1);
  team.TeamScore = Plus(team.TeamScore, -int64_t(member.ReachLevel), leastScore);
}

std::string HeirOf(const TeamDetail& team) {
  std::vector<UserPtr> known = AllTeams::GetTeamMembers(team.TeamID);
  std::erase_if(known, [&](const UserPtr& member) { return !Lists(team, member->ID); });
  if (std::ranges::count(known, team.CoLeader, &LBUserDetail::ID) > 0) return team.CoLeader;
  return known.empty() ? IdsOf(team).front() : known.front()->ID;
}

// What one attempt at a move has decided.
struct Plan {
  void Leave(Transaction& transaction, const std::string& teamId, const LBUserDetail& player) {
    const TeamPtr team = TeamManager::ReadTeam(transaction, teamId);
    if (!team) return;
    const TeamDetail before = *team;
    TakeOut(*team, player, 0);
    const bool isEmpty = IdsOf(*team).empty();
    if (isEmpty && (before.Leader == player.ID || before.TeamUserIDs == player.ID)) {
      transaction.Delete(FirebaseDocumentPaths::GetLBTeamData(teamId));
      return ended.push_back(teamId);
    }
    if (Lists(before, player.ID)) team->TeamRequest = Plus(team->TeamRequest, -int64_t(player.Request), 0);
    if (team->Leader == player.ID) team->Leader = HeirOf(*team);
    TeamManager::WriteChanges(transaction, before, *team);
    written.push_back(team);
  }

  void Join(Transaction& transaction, const std::string& teamId, const LBUserDetail& player) {
    const TeamPtr team = TeamManager::ReadTeam(transaction, teamId);
    if (!team) return Refuse(transaction, Outcome::Gone);
    written.push_back(team);
    if (Lists(*team, player.ID)) return;
    std::vector<std::string> ids = IdsOf(*team);
    if (IsFull(ids.size())) return Refuse(transaction, Outcome::Full);
    if (team->TeamType == TeamViews::kPrivate) return Refuse(transaction, Outcome::Failed);
    const TeamDetail before = *team;
    ids.push_back(player.ID);
    team->TeamUserIDs = Strings::Join(ids, ",");
    team->Member = Plus(team->Member, 1, 1);
    team->TeamScore = Plus(team->TeamScore, player.ReachLevel, 0);
    TeamManager::WriteChanges(transaction, before, *team);
  }

  void Refuse(Transaction& transaction, Outcome why) {
    refusal = why;
    transaction.Cancel();
  }

  std::vector<TeamPtr> written;
  std::vector<std::string> ended;
  Outcome refusal = Outcome::Failed;
};

void SetOwnTeam(const std::string& teamId) {
  const UserPtr player = CurrentUser::User();
  player->TeamID = teamId;
  AllUsers::AddOrUpdateUserToAllUser(player);
  CurrentTeam::Initialize();
  if (teamId.empty()) {
    SPrefs::DeleteKey(PlayerTexts::kTeamIdKey);
  } else {
    SPrefs::SetString(PlayerTexts::kTeamIdKey, teamId);
  }
  SPrefs::Save();
  GameDelegates::RaiseOnUserTeamDataChaged();
}

// What the player has gathered in the team's events stays with the team.
void ForgetTeamEvents() {
  EventPeriodsPort::Get().EndMembership();
  LBUserDetail& player = *CurrentUser::User();
  player.Request = player.TeamTournamentScore = player.TeamTreasureScore = 0;
}

}  // namespace

std::vector<std::string> IdsOf(const TeamDetail& team) {
  std::vector<std::string> ids = PlayerTexts::SplitIds(team.TeamUserIDs);
  std::erase(ids, "");
  return ids;
}

bool IsFull(size_t members) {
  return members == APIHandler::MaxPlayersCountForTeam_New || members == TeamViews::kMostMembers;
}

Promise<Outcome> Found(const TeamPtr& team) {
  if (!TeamManager::CanReachTeams()) return Promise<Outcome>::Done(Outcome::Failed);
  const Promise<CloudResult> write = Documents::Transact([team](Transaction& transaction) {
    // A leader may have admitted him a moment ago.
    if (TeamManager::ReadTeam(transaction, StoredTeamOf(transaction, team->Leader))) return transaction.Cancel();
    transaction.Create(FirebaseDocumentPaths::GetLBTeamData(team->TeamID), team->ToDictionary());
    transaction.Update(
        FirebaseDocumentPaths::GetLBUserData(team->Leader),
        UserManager::Stamped({{LBUserDetail::TeamID_Path, team->TeamID}, {LBUserDetail::Country_Path, team->Country}}));
  });
  const auto adopt = [team] {
    SetOwnTeam(team->TeamID);
    TeamManager::Adopt(team);
    return Outcome::Done;
  };
  return write.Then(Forever(), [team, adopt](CloudResult result) {
    if (result == CloudResult::Done) return Promise<Outcome>::Done(adopt());
    // The answer may have been lost: then the team stands.
    return FirebaseDocumentPaths::GetLBTeamData(team->TeamID).Get().Then(Forever(), [adopt](const Document& stored) {
      return stored.IsFound() ? adopt() : Outcome::Failed;
    });
  });
}

Promise<Moved> Move(const std::string& fromId, const std::string& toId) {
  if (!TeamManager::CanReachTeams()) return Promise<Moved>::Done({});
  const UserPtr player = CurrentUser::User();
  Fields record = {{LBUserDetail::TeamID_Path, toId}};
  if (!fromId.empty()) {
    for (const char* key : {LBUserDetail::Request_Path, LBUserDetail::TrmScrore_Path, LBUserDetail::TeamTrmScore_Path})
      record[key] = 0;
  }
  const auto shared = std::make_shared<Plan>();
  const Promise<CloudResult> write = Documents::Transact([=](Transaction& transaction) {
    Plan& plan = *shared = {};
    // A leader may have admitted him to a third team without this device having heard of it.
    const std::string storedId = StoredTeamOf(transaction, player->ID);
    if (storedId != fromId && storedId != toId) plan.Leave(transaction, storedId, *player);
    if (fromId != toId) plan.Leave(transaction, fromId, *player);
    if (!toId.empty()) plan.Join(transaction, toId, *player);
    transaction.Update(FirebaseDocumentPaths::GetLBUserData(player->ID), UserManager::Stamped(record));
  });
  return write.Then(Forever(), [shared, fromId, toId](CloudResult result) -> Moved {
    const Plan& plan = *shared;
    if (result != CloudResult::Done) return {result == CloudResult::Cancelled ? plan.refusal : Outcome::Failed};
    if (!fromId.empty()) ForgetTeamEvents();
    SetOwnTeam(toId);
    for (const TeamPtr& team : plan.written) TeamManager::Adopt(team);
    return {Outcome::Done, std::ranges::count(plan.ended, fromId) > 0};
  });
}

Promise<Outcome> Remove(const UserPtr& member) {
  const UserPtr player = CurrentUser::User();
  const auto remove = [player, member](TeamDetail& team, Transaction& transaction) {
    const bool mayRemove = team.Leader == player->ID || team.CoLeader == player->ID;
    if (!mayRemove || team.Leader == member->ID) return transaction.Cancel();
    TakeOut(team, *member, player->ReachLevel);
    ClearTeamOf(transaction, member->ID, team.TeamID);
  };
  return TeamManager::UpdateTeamToServer(player->TeamID, remove).Then(Forever(), [id = member->ID](CloudResult result) {
    const UserPtr held = AllUsers::GetUserDetail(id);
    if (result == CloudResult::Done && held && held->TeamID == CurrentUser::User()->TeamID) held->TeamID.clear();
    return OutcomeOf(result);
  });
}

Promise<Outcome> SetCoLeader(const std::string& memberId) {
  const auto appoint = [memberId](TeamDetail& team, Transaction& transaction) {
    const bool belongs = memberId.empty() || StoredTeamOf(transaction, memberId) == team.TeamID;
    if (team.Leader != CurrentUser::User()->ID || !belongs) return transaction.Cancel();
    team.CoLeader = memberId;
  };
  return TeamManager::UpdateTeamToServer(CurrentUser::User()->TeamID, appoint).Then(Forever(), &OutcomeOf);
}

void Release(const UserPtr& member) {
  const std::string teamId = std::exchange(member->TeamID, "");
  const auto release = [teamId, member](TeamDetail& team, Transaction& transaction) {
    // Only its leaders may take that office away.
    const std::string coLeader = team.CoLeader;
    TakeOut(team, *member, 0);
    team.CoLeader = coLeader;
    ClearTeamOf(transaction, member->ID, teamId);
  };
  WriteAnswers::LogIfFailed(TeamManager::UpdateTeamToServer(teamId, release), "a member too many");
}

void Explain(Outcome outcome) {
  switch (outcome) {
    case Outcome::Done: return;
    case Outcome::Full: return ToastMessageController::Show("Team is full!");
    case Outcome::Gone: return ToastMessageController::Show("Team Is Deleted And All User of Team Left!");
    case Outcome::Failed: return ToastMessageController::Show("Server Error, Please Modify After sometimes!");
  }
}

}  // namespace TeamMembership
