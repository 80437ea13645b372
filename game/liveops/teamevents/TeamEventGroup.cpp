#include "game/liveops/teamevents/TeamEventGroup.h"

#include <climits>
#include <set>

#include "engine/json/Node.h"
#include "game/liveops/common/ContestStanding.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/teamevents/TeamEventEntry.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"

LiveEvent::Standing TeamEventStanding(const EventEntries& stored, const TeamEventKeys& keys) {
  LiveEvent::Standing standing = ContestStanding(stored, keys.event, keys.record);
  const Json::Node record = Json::Parse(stored.Text(keys.record));
  // Points may have been won before there is a record.
  const int64_t date = std::strtoll(stored.Text(keys.scoreDate).c_str(), nullptr, 10);
  if (standing[0] == 0 && stored.Number(keys.score) > 0 && date > 0)
    standing[0] = CheckEventActivateDeActivate::GetPeriod(keys.event, DateTime::FromTicks(date)).from.Ticks();
  standing[1] = record["IsClaimed"].Bool();
  for (const Json::Node& isOpened : record["claims"]) standing[1] += isOpened.Bool();
  return standing;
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

void TeamEventGroup::Begin() {
  StartDate = GameUtilities::Now().Ticks();
  CurrentUserID = TeamEventEntry::OwnId();
  // When a leader has just taken him in, the stored id follows only with the update below.
  TeamId = CurrentUser::User()->TeamID;
  eventGrpUsers.assign(1, {});
  eventGrpUsers[0].UserID = CurrentUserID;
  if (!HasDatedPoints()) TakePoints();
  StoreScoreDate();
  UserManager::UpdatedUserIfRequire();
}

void TeamEventGroup::DatePoints(const TeamEventKeys& keys) {
  TeamEventGroup group(keys);
  if (group.HasDatedPoints()) return;
  group.StartDate = GameUtilities::Now().Ticks();
  group.TakePoints();
  group.StoreScoreDate();
}

bool TeamEventGroup::PlaysWithoutRecord(const TeamEventKeys& keys) {
  return !SPrefs::HasKey(keys.record) && SPrefs::GetInt(keys.score) > 0 && TeamEventGroup(keys).HasDatedPoints();
}

bool TeamEventGroup::HasDatedPoints() const {
  const int64_t date = std::strtoll(SPrefs::GetString(keys->scoreDate).c_str(), nullptr, 10);
  return ServerTimeCheckController::CheckEvent_LastupdateTime(keys->event, date);
}

// What this device holds is of an earlier period, but another one may have won some in this.
void TeamEventGroup::TakePoints() {
  const LBUserDetail& own = *CurrentUser::User();
  const int brought = own.*keys->playersScoreDate != 0 ? CountedScore(own) : 0;
  SPrefs::DeleteKey(keys->score);
  if (brought > 0) SPrefs::SetInt(keys->score, brought);
}

void TeamEventGroup::StoreScoreDate() const {
  const std::string date = Concat(StartDate);
  if (StartDate != 0 && date != SPrefs::GetString(keys->scoreDate)) SPrefs::SetString(keys->scoreDate, date);
}

bool TeamEventGroup::IsOwn() const {
  return CurrentUserID == TeamEventEntry::OwnId() && TeamId == TeamEventEntry::OwnTeamId();
}

bool TeamEventGroup::HasLeftTeam() const {
  return CurrentUserID == TeamEventEntry::OwnId() && CurrentUser::IsCurrentUserLoaded() &&
         CurrentUser::User()->ID == CurrentUserID && CurrentUser::User()->TeamID != TeamId;
}

bool TeamEventGroup::IsRunning() const {
  return IsOfCurrentPeriod(keys->event) && CheckEventActivateDeActivate::IsEventUnlockedAndActive(keys->event);
}

int TeamEventGroup::CountedScore(const LBUserDetail& player) const {
  const int64_t date = player.*keys->playersScoreDate;
  const bool isOfLaterPeriod =
      !IsOfCurrentPeriod(keys->event) && ServerTimeCheckController::CheckEvent_LastupdateTime(keys->event, date);
  if (isOfLaterPeriod || !AllTeams::IsCurrentInterval(keys->event, date, !IsRunning())) return 0;
  return std::max(player.*keys->playersScore, 0);
}

void TeamEventGroup::UpdateMembers() {
  const std::optional<std::vector<std::string>> others = AllTeams::GetTeamMembersIds(TeamId);
  if (others) MatchMembers(*others);
  for (TeamEventUser& member : eventGrpUsers) {
    const UserPtr player = AllUsers::GetUserDetail(member.UserID);
    if (player) {
      member.DisplayName = player->DisplayName;
      member.Avtar = player->AvtarPic;
      member.Frame = TeamModuleScriptable::FrameOf(*player);
    }
    // The device knows the player's points before his record does.
    if (member.UserID == CurrentUserID) {
      member.ReachScore = Updated(member.ReachScore, SPrefs::GetInt(keys->score));
    } else if (player && player->TeamID == TeamId) {
      member.ReachScore = Updated(member.ReachScore, CountedScore(*player));
    }
  }
  int place = 0;
  for (const TeamEventUser& member : Sorted()) Find(member.UserID)->Rank = ++place;
}

void TeamEventGroup::MatchMembers(const std::vector<std::string>& others) {
  std::set<std::string> seen;
  std::erase_if(eventGrpUsers, [&, isRunning = IsRunning()](const TeamEventUser& member) {
    const bool hasLeft = member.UserID != CurrentUserID && std::ranges::count(others, member.UserID) == 0;
    return !seen.insert(member.UserID).second || (hasLeft && isRunning);
  });
  for (const std::string& id : others) {
    if (!IsMemberExist(id)) eventGrpUsers.emplace_back().UserID = id;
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
