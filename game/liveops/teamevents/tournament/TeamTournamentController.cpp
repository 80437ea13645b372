#include "game/liveops/teamevents/tournament/TeamTournamentController.h"

#include "engine/json/Node.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/store/StoredRecord.h"
#include "game/liveops/common/EventReport.h"
#include "game/liveops/common/ScoreCollectors.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/teamevents/TeamEventEntry.h"
#include "game/liveops/teamevents/TeamEventShare.h"
#include "game/liveops/teamevents/tournament/TeamTournamentStartCheck.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/LoadTeamUsersFromFirebase.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/InitializeUserData.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"

REGISTER(TeamTournamentController);

const LiveEvents::Row kTeamTournament(
    {.id = AllEvents::Team_Tournament,
     .claimReached = [] { return TeamTournamentController::instance->TakeDue(); },
     .isWon = &LiveEvents::IsWonByAnyPrize,
     .schedule = DBKeys::TeamTournamentEvent,
     .keys = {DBKeys::TeamTournamentDataKey},
     .counts = {{DBKeys::TeamTournamentStage, LiveEvent::Count::MergeRule::Larger},
                {DBKeys::TeamTournamentScore, LiveEvent::Count::MergeRule::Sum, DBKeys::TeamTournamentScoreTold}},
     .standing = [](const EventEntries& stored) { return TeamEventStanding(stored, TeamPoints::Tournament); },
     .isOfTeam = true,
     .teamPointKeys = {DBKeys::TeamTournamentScoreTeam, DBKeys::TeamTournamentScore, DBKeys::TeamTournamentScore_Date,
                       DBKeys::TeamTournamentScoreBefore, DBKeys::TeamTournamentScoreTold},
     .hasClaim =
         [] {
           const Ref<TeamTournamentController> contest = TeamTournamentController::instance;
           return contest && contest->HasNewsFeedClaim();
         }});

namespace {

constexpr size_t kMaxRivals = 10;
const GenericRewardHolder* EntryOf(const std::vector<GenericRewardHolder>& table, int rank) {
  return rank >= 0 && rank < int(table.size()) ? &table[rank] : nullptr;
}

}  // namespace

void TeamTournamentController::Describe(Description<TeamTournamentController>& type) {
  using Self = TeamTournamentController;
  type.Field("TeamRewardsData", &Self::TeamRewardsData)
      .Field("UsersRewardData", &Self::UsersRewardData)
      .Field("addScoreForUser", &Self::addScoreForUser)
      .Field("userId", &Self::userId)
      .Call("Tst_AddScore", &Self::Tst_AddScore);
}

void TeamTournamentController::OnCreated() {
  instance = this;
  InitializeUserData::UserDataLoaded.Add(this, &TeamTournamentController::DataLoaded);
  TeamTournamentScoreCollect::BeforeScore = [] { TeamPoints::Tournament.Follow(); };
  ServerClockPort::ListenToLeaps(
      this, [](const ClockLeap& leap) { TeamEventGroup::FollowClock(TeamPoints::Tournament, leap); });
  // If the player returns to a team on the main screen, TeamTournamentStartCheck begins the record. During a level it
  // can't, and the event may end before the player is home.
  GameDelegates::onUserTeamDataChaged.Add(this, [this] {
    const bool isAway = !TeamTournamentStartCheck::instance;
    if (isAway && TeamEventGroup::PlaysWithoutRecord(TeamPoints::Tournament) &&
        TeamTournamentStartCheck::CanPlayEvent())
      ActivateTeamTournament();
  });
}

void TeamTournamentController::DataLoaded(bool isLoaded) {
  if (isLoaded && Load()) UpdatedMembersAndTeams();
}

std::vector<std::string> TeamTournamentController::GetRequiredTeam() {
  const std::string ownTeam = TeamEventEntry::OwnTeamId();
  std::vector<std::string> rivals;
  for (const auto& [id, team] : AllTeams::Teams()) {
    if (rivals.size() < kMaxRivals && id != ownTeam && team->Member >= RequiredMembers) rivals.push_back(id);
  }
  return rivals;
}

Promise<bool> TeamTournamentController::LoadMembersOfRivals() {
  std::vector<std::string> teams = GetRequiredTeam();
  teams.push_back(TeamEventEntry::OwnTeamId());
  // After the event's end, the teams of the stored record count. By then, others may be the first ten.
  const Json::Node record = Json::Parse(SPrefs::GetString(DBKeys::TeamTournamentDataKey));
  for (const Json::Node& team : record["eventGrpTeams"]) {
    if (const std::string id = team["TeamID"].Text(); std::ranges::count(teams, id) == 0) teams.push_back(id);
  }
  return TeamEventEntry::ReadPlayers(LoadTeamUsersFromFirebase::GetUsersOfTeam(teams),
                                     TeamEventGroup::EndOfStored(TeamPoints::Tournament));
}

bool TeamTournamentController::Load() {
  teamTournamentUsersClass = TeamEventGroup::LoadOwn<TeamTournamentUsersClass>(TeamPoints::Tournament);
  return teamTournamentUsersClass.has_value();
}

bool TeamTournamentController::HasDataKey() {
  if (Load()) teamTournamentUsersClass->StoreScoreDate();
  return teamTournamentUsersClass.has_value();
}

void TeamTournamentController::ActivateTeamTournament() {
  if (!APIHandler::IsLoadedUsersAndTeams()) return;
  if (!HasDataKey()) {
    if (!TeamEventEntry::HasTeam()) return;
    EventReset::PayAndRestart(AllEvents::Team_Tournament, [this] {
      teamTournamentUsersClass.emplace().Begin();
      SaveDataKey();
    });
  }
  UpdatedMembersAndTeams();
}

void TeamTournamentController::UpdatedMembersAndTeams() {
  if (!teamTournamentUsersClass || !APIHandler::IsLoadedUsersAndTeams()) return;
  teamTournamentUsersClass->UpdateMembers();
  teamTournamentUsersClass->UpdateTeams(GetRequiredTeam());
  SaveDataKey();
}

bool TeamTournamentController::UpdateOwnTeam() {
  if (!Load()) return false;
  teamTournamentUsersClass->UpdateOwnTeam();
  SaveDataKey();
  return true;
}

void TeamTournamentController::SaveDataKey() const {
  if (!teamTournamentUsersClass) return;
  StoredRecord::Save(DBKeys::TeamTournamentDataKey, *teamTournamentUsersClass);
  teamTournamentUsersClass->StoreStage(teamTournamentUsersClass->IsClaimed);
}

void TeamTournamentController::ClearDataKey() {
  TeamEventGroup::DeleteRecord(TeamPoints::Tournament);
  teamTournamentUsersClass.reset();
  IsTestFinished = false;
}

int TeamTournamentController::GetRank(std::string_view id) const {
  return teamTournamentUsersClass ? teamTournamentUsersClass->PositionOf(id) : -1;
}

int TeamTournamentController::GetTeamRank(std::string_view teamId) const {
  return teamTournamentUsersClass ? teamTournamentUsersClass->GetTeamRank(teamId) : -1;
}

bool TeamTournamentController::IsNewRecord() const {
  return !teamTournamentUsersClass || (teamTournamentUsersClass->IsRunning() && !IsTestFinished);
}

bool TeamTournamentController::HasPrizePlace(std::string_view id, int leastPoints) const {
  const std::optional<TeamTournamentUsersClass>& record = teamTournamentUsersClass;
  return record && !record->IsClaimed && record->GainOf(id) >= leastPoints &&
         record->GetTeamRank(record->TeamId) < int(TeamRewardsData.size());
}

bool TeamTournamentController::HasClaimAvailable(std::string_view id) const {
  return HasPrizePlace(id, MinScoreToGetReward) && !IsNewRecord() &&
         !teamTournamentUsersClass->IsToCome(DBKeys::TeamTournamentEvent) &&
         !Payouts::IsPaid(DBKeys::TeamTournamentEvent, teamTournamentUsersClass->RoundOf(DBKeys::TeamTournamentEvent));
}

bool TeamTournamentController::HasNewsFeedClaim() { return Load() && HasClaimAvailable(TeamEventEntry::OwnId()); }

std::vector<ItemAmountPair> TeamTournamentController::Rewards() const {
  const GenericRewardHolder* const teams = TeamRewardOf(GetTeamRank(teamTournamentUsersClass->TeamId));
  if (!teams || teams->items.empty()) return {};
  std::vector<ItemAmountPair> rewards = TeamEventShare(teams->items);
  const std::string id = TeamEventEntry::OwnId();
  const GenericRewardHolder* const own = UserRewardOf(GetRank(id));
  if (own && teamTournamentUsersClass->GainOf(id) > MinScoreToGetReward) EventReset::Add(rewards, own->items);
  return rewards;
}

std::vector<ItemAmountPair> TeamTournamentController::TakeDue() {
  std::optional<TeamTournamentUsersClass>& record = teamTournamentUsersClass;
  record = StoredRecord::Load<TeamTournamentUsersClass>(DBKeys::TeamTournamentDataKey);
  const std::string id = TeamEventEntry::OwnId();
  if (!record || record->CurrentUserID != id) return {};
  record->UpdateOwnTeam();
  // The player has changed teams and won points for the new one. The tournament pays one prize a round, and that is the
  // new team's. If this device paid the old team's prize, the new one's would be lost.
  if (!HasClaimAvailable(id) || record->HasPointsForNewTeam()) return {};
  ReportClaim();
  std::vector<ItemAmountPair> due = Rewards();
  OnClaimed();
  ClearDataKey();
  return due;
}

void TeamTournamentController::OnClaimed() {
  if (!teamTournamentUsersClass) return;
  Payouts::NoteClaimed(DBKeys::TeamTournamentEvent, teamTournamentUsersClass->RoundOf(DBKeys::TeamTournamentEvent),
                       Rewards());
  teamTournamentUsersClass->IsClaimed = true;
  SaveDataKey();
}

const GenericRewardHolder* TeamTournamentController::TeamRewardOf(int rank) const {
  return EntryOf(TeamRewardsData, rank);
}

const GenericRewardHolder* TeamTournamentController::UserRewardOf(int rank) const {
  return EntryOf(UsersRewardData, rank);
}

void TeamTournamentController::SetABTestingData() {
  if (IsABTestingDataLoaded) return;
  const auto* const sheet =
      ABTestingEventsHelper::GetEventData<CommonEventReward_GoogleSheet>(EventCalenderName::TeamTournamnet);
  IsABTestingDataLoaded = sheet && !sheet->list.empty();
  if (!IsABTestingDataLoaded) return;
  UsersRewardData.clear();
  for (const EventRewardClass& row : sheet->list) UsersRewardData.push_back({row.rewardList});
}

void TeamTournamentController::StartEvent() { EventReport::Start(ByteBrewEventsHeader::TeamTournament); }

void TeamTournamentController::EventComplete(bool IsClaimAvailable, int rank, std::optional<ItemAmountPair> rewards) {
  if (!IsClaimAvailable || rank < 0) return EventReport::Complete(ByteBrewEventsHeader::TeamTournament);
  EventReport::Complete(ByteBrewEventsHeader::TeamTournament,
                        rewards ? EventReport::Rewards{*rewards} : EventReport::Rewards(), Concat("Target_", rank + 1));
}

void TeamTournamentController::ReportClaim() const {
  const std::vector<ItemAmountPair> rewards = Rewards();
  if (!rewards.empty()) EventComplete(true, GetTeamRank(teamTournamentUsersClass->TeamId), rewards.front());
}

void TeamTournamentController::Tst_AddScore() {
  const UserPtr player = AllUsers::GetUserDetail(userId);
  if (player && DebugClass::IsDebuggablePlatform()) player->TeamTournamentScore += addScoreForUser;
}
