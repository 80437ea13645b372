#include "game/social/teams/TeamScoreKeeper.h"

#include <algorithm>
#include <climits>

#include "engine/cloud/WriteBatch.h"
#include "engine/objects/Description.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/social/teams/TeamManager.h"
#include "game/social/teams/TeamMembership.h"

REGISTER(TeamScoreKeeper);

namespace {

constexpr int kMostCountings = 3;

Promise<std::vector<Document>> ReadListedPlayers(const Document& team) {
  std::vector<std::string> ids = TeamMembership::IdsOf(*AllTeams::ToRecord(team));
  std::ranges::sort(ids);
  ids.erase(std::ranges::unique(ids).begin(), ids.end());
  std::vector<Promise<Document>> reads;
  for (const std::string& id : ids) reads.push_back(FirebaseDocumentPaths::GetLBUserData(id).Get());
  return AllOf(reads);
}

std::optional<int> SumOfLevels(const std::vector<Document>& players, const std::string& teamId) {
  int64_t sum = 0;
  for (const Document& player : players) {
    if (!player.IsFound() && player.result != CloudResult::Missing) return std::nullopt;
    if (player[LBUserDetail::TeamID_Path].Text() == teamId) sum += player[LBUserDetail::ReachLevel_Path].Int();
  }
  return int(std::clamp<int64_t>(sum, 0, INT_MAX));
}

// Cancelled when the team is not as it was read: somebody may have come or gone, or have counted later.
Promise<CloudResult> WriteScore(const Document& team, int score) {
  if (team[TeamDetail::TeamScore_Path].Int() == score) return Promise<CloudResult>::Done(CloudResult::Done);
  return TeamManager::UpdateTeamToServer(team.Id(), [team, score](TeamDetail& stored, Transaction& transaction) {
    if (transaction.Get(FirebaseDocumentPaths::GetLBTeamData(team.Id())).version != team.version)
      return transaction.Cancel();
    stored.TeamScore = score;
  });
}

// The players are read beforehand: any change of one would make a transaction begin anew.
Routine CountTeam(DocumentRef place, std::string playerId) {
  for (int round = 0; round < kMostCountings; ++round) {
    const Promise<Document> teamRead = place.Get();
    const std::optional<Document> team = co_await teamRead;
    if (!team || !team->IsFound()) co_return;
    const Promise<std::vector<Document>> playersRead = ReadListedPlayers(*team);
    const std::optional<std::vector<Document>> players = co_await playersRead;
    const std::optional<int> score = players ? SumOfLevels(*players, team->Id()) : std::nullopt;
    if (!score) co_return;
    const Promise<CloudResult> write = WriteScore(*team, *score);
    const std::optional<CloudResult> result = co_await write;
    if (result == CloudResult::Cancelled) continue;
    const auto own = std::ranges::find(*players, playerId, &Document::Id);
    if (result == CloudResult::Done && own != players->end())
      SPrefs::SetInt(TeamScoreKeeper::kCountedLevelKey, (*own)[LBUserDetail::ReachLevel_Path].Int());
    co_return;
  }
}

}  // namespace

void TeamScoreKeeper::OnStart() {
  if (!SPrefs::HasKey(kCountedLevelKey)) SPrefs::SetInt(kCountedLevelKey, SPrefs::GetInt(DBKeys::Level));
  GameDelegates::onUserDataChaged.Add(this, &TeamScoreKeeper::RecountAfterNewLevel);
  // Publishes the levels that he has won since he was last here.
  UserManager::UpdatedUserIfRequire();
  RecountAfterNewLevel();
}

void TeamScoreKeeper::RecountAfterNewLevel() {
  if (CurrentUser::User()->ReachLevel != SPrefs::GetInt(kCountedLevelKey)) Recount();
}

void TeamScoreKeeper::Recount() {
  if (counting || !MyLoginManager::IsLoggedIn() || !TeamManager::CanReachTeams()) return;
  const UserPtr player = CurrentUser::User();
  if (const DocumentRef place = FirebaseDocumentPaths::GetLBTeamData(player->TeamID))
    counting = Run(CountTeam(place, player->ID));
}
