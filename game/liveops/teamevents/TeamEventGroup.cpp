#include "game/liveops/teamevents/TeamEventGroup.h"

#include <climits>
#include <set>

#include "engine/json/Node.h"
#include "game/liveops/common/ContestStanding.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/LoadTeamUsersFromFirebase.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"

namespace {

// Returns a number that SharedEvents uses to choose between two devices' records of the same round. The player's
// present team has the largest number, so its record is kept. Earlier versions of the game stored no team name; their
// records count as the present team's.
int64_t TeamPriority(const std::string& team) {
  const bool isOwn = team.empty() || team == TeamPoints::OwnTeam();
  return isOwn ? INT64_MAX : int64_t(std::hash<std::string>()(team) >> 1);
}

std::string StoredTeam(const TeamPoints& keys) {
  return Json::Parse(SPrefs::GetString(keys.recordKey))["TeamId"].Text();
}

}  // namespace

LiveEvent::Standing TeamEventStanding(const EventEntries& stored, const TeamPoints& keys) {
  // The two dates can differ: players win points before they have a record, or while last week's record still waits to
  // be claimed.
  const int64_t date = std::strtoll(stored.Text(keys.scoreDateKey).c_str(), nullptr, 10);
  const DateTime ofPoints =
      date > 0 ? CheckEventActivateDeActivate::GetRound(keys.event, DateTime::FromTicks(date)).from : DateTime::Min();
  const DateTime ofRecord = ContestStanding(stored, keys.event, keys.recordKey).round;
  return {std::max(ofPoints, ofRecord), {TeamPriority(stored.Text(keys.scoreTeamKey))}};
}

void TeamEventUser::Describe(Description<TeamEventUser>& type) {
  using Self = TeamEventUser;
  type.Field("UserID", &Self::UserID)
      .Field("DisplayName", &Self::DisplayName)
      .Field("Avtar", &Self::Avtar)
      .Field("Frame", &Self::Frame)
      .Field("StartScore", &Self::startScore)
      .Field("ReachScore", &Self::ReachScore)
      .Field("Rank", &Self::Rank);
}

UserPtr TeamEventUser::Record() const {
  const UserPtr loaded = AllUsers::GetUserDetail(UserID);
  return loaded ? loaded : ToUser();
}

std::vector<std::string> TeamEventGroup::StoredMembers(const TeamPoints& keys) {
  const Json::Node record = Json::Parse(SPrefs::GetString(keys.recordKey));
  std::vector<std::string> ids;
  for (const Json::Node& member : record["eventGrpUsers"]) ids.push_back(member["UserID"].Text());
  return ids;
}

DateTime TeamEventGroup::EndOfStored(const TeamPoints& keys) {
  const Json::Node record = Json::Parse(SPrefs::GetString(keys.recordKey));
  const DateTime start = DateTime::FromTicks(record["StartDate"].AsInteger().value_or(0));
  if (start == DateTime::Min()) return start;
  const DateTime end = CheckEventActivateDeActivate::GetRound(keys.event, start).until;
  return end <= GameUtilities::Now() ? end : DateTime::Min();
}

Routine TeamEventGroup::LoadMembers(const TeamPoints& keys) {
  return TeamEventEntry::LoadQuietly(StoredTeam(keys), StoredMembers(keys), EndOfStored(keys));
}

Promise<bool> TeamEventGroup::ReadMembers(const TeamPoints& keys) {
  std::vector<std::string> ids = LoadTeamUsersFromFirebase::GetUsersOfTeam(StoredTeam(keys));
  std::ranges::move(StoredMembers(keys), std::back_inserter(ids));
  return TeamEventEntry::ReadPlayers(std::move(ids), EndOfStored(keys));
}

bool TeamEventGroup::AreMembersRead(const TeamPoints& keys) {
  return TeamEventEntry::AreMatesLoaded(StoredMembers(keys), EndOfStored(keys));
}

void TeamEventGroup::Begin() {
  StartDate = GameUtilities::Now().Ticks();
  CurrentUserID = TeamEventEntry::OwnId();
  // Don't use OwnTeamId() here. If a leader has just accepted the player, UpdatedUserIfRequire() below is the first to
  // store the team's id on the device.
  TeamId = CurrentUser::User()->TeamID;
  eventGrpUsers.assign(1, {});
  eventGrpUsers[0].UserID = CurrentUserID;
  keys->Follow();
  StoreScoreDate();
  UserManager::UpdatedUserIfRequire();
}

bool TeamEventGroup::PlaysWithoutRecord(const TeamPoints& keys) {
  return CheckEventActivateDeActivate::IsEventUnlockedAndActive(keys.event) && !SPrefs::HasKey(keys.recordKey) &&
         keys.Own(TeamPoints::OwnTeam(), GameUtilities::Now().Ticks()) > 0;
}

void TeamEventGroup::FollowClock(const TeamPoints& keys, const ClockLeap& leap) {
  if (CheckEventActivateDeActivate::IsEventActive(keys.event)) keys.Follow(leap);
}

void TeamEventGroup::StoreScoreDate() const {
  const std::string date = Concat(StartDate);
  if (IsOfPresentRound() && date != SPrefs::GetString(keys->scoreDateKey)) SPrefs::SetString(keys->scoreDateKey, date);
}

void TeamEventGroup::DeleteRecord(const TeamPoints& keys) {
  for (const char* const key : {keys.recordKey, keys.stageKey}) SPrefs::DeleteKey(key);
  SPrefs::DeleteKey(Concat(keys.event, "_IsOpenOnce"));
}

bool TeamEventGroup::IsOwn() const {
  return CurrentUserID == TeamEventEntry::OwnId() && TeamId == TeamEventEntry::OwnTeamId();
}

bool TeamEventGroup::HasLeftTeam() const {
  return CurrentUserID == TeamEventEntry::OwnId() && CurrentUser::IsCurrentUserLoaded() &&
         CurrentUser::User()->ID == CurrentUserID && CurrentUser::User()->TeamID != TeamId;
}

bool TeamEventGroup::HasPointsForNewTeam() const {
  const LBUserDetail& player = *CurrentUser::User();
  return HasLeftTeam() && !player.TeamID.empty() && CountedScore(player, player.TeamID) > 0;
}

bool TeamEventGroup::IsOfPresentRound() const {
  const auto present = CheckEventActivateDeActivate::GetRound(keys->event, GameUtilities::Now());
  return StartDate != 0 && RoundOf(keys->event).from == present.from;
}

bool TeamEventGroup::IsRunning() const {
  return IsOfPresentRound() && CheckEventActivateDeActivate::IsEventUnlockedAndActive(keys->event);
}

std::vector<UserPtr> TeamEventGroup::FormerMembers(std::string_view teamId) const {
  return IsRunning() ? std::vector<UserPtr>() : AllTeams::GetFormerMembers(teamId);
}

void TeamEventGroup::UpdateMembers() {
  std::optional<std::vector<std::string>> others = AllTeams::GetTeamMembersIds(TeamId);
  if (others) MatchMembers(*std::move(others));
  for (TeamEventUser& member : eventGrpUsers) {
    const UserPtr player = AllUsers::GetUserDetail(member.UserID);
    if (player) {
      member.DisplayName = player->DisplayName;
      member.Avtar = player->AvtarPic;
      member.Frame = TeamModuleScriptable::FrameOf(*player);
    }
    // The local store has the player's own points earlier than the public record.
    if (member.UserID == CurrentUserID) {
      member.ReachScore = NewScore(member.ReachScore, keys->Own(TeamId, StartDate));
    } else if (player) {
      member.ReachScore = NewScore(member.ReachScore, CountedScore(*player, TeamId));
    }
  }
  int place = 0;
  for (const TeamEventUser& member : Sorted()) Find(member.UserID)->Rank = ++place;
}

void TeamEventGroup::MatchMembers(std::vector<std::string> others) {
  std::set<std::string> seen;
  const bool isRunning = IsRunning();
  for (const UserPtr& player : FormerMembers(TeamId)) others.push_back(player->ID);
  std::erase_if(eventGrpUsers, [&](const TeamEventUser& member) {
    const bool hasLeft = member.UserID != CurrentUserID && std::ranges::count(others, member.UserID) == 0;
    return !seen.insert(member.UserID).second || (hasLeft && (isRunning || TeamEventEntry::IsGone(member.UserID)));
  });
  for (const std::string& id : others) {
    // Players who have joined the team after the event's end are left out.
    const bool takesPart = isRunning || CountedScore(*AllUsers::GetUserDetail(id), TeamId) > 0;
    if (takesPart && !IsMemberExist(id)) eventGrpUsers.emplace_back().UserID = id;
  }
}

int TeamEventGroup::GetIndexOfTeamtreasureUser(std::string_view userId) const {
  const auto member = std::ranges::find(eventGrpUsers, userId, &IBotData::UserID);
  return member == eventGrpUsers.end() ? -1 : int(member - eventGrpUsers.begin());
}

int TeamEventGroup::GainOf(std::string_view userId) const {
  const int index = GetIndexOfTeamtreasureUser(userId);
  return index < 0 ? 0 : eventGrpUsers[index].Gain();
}

int TeamEventGroup::TotalGain() const {
  int64_t total = 0;
  for (const TeamEventUser& member : eventGrpUsers) total += member.Gain();
  return int(std::min<int64_t>(total, INT_MAX));
}
