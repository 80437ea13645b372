#pragma once

#include <optional>

#include "game/core/store/StoredRecord.h"
#include "game/liveops/common/ContestGroup.h"
#include "game/liveops/framework/register/EventReset.h"

// Where a team event keeps its record, and the players their points.
struct TeamEventKeys {
  AllEvents id;
  const char* event;
  const char* record;
  const char* score;
  const char* scoreDate;
  int LBUserDetail::* playersScore;
  int64_t LBUserDetail::* playersScoreDate;
};

// The period and the claims.
LiveEvent::Standing TeamEventStanding(const EventEntries& stored, const TeamEventKeys& keys);

struct TeamEventUser : IBotData {
  static void Describe(Description<TeamEventUser>& type);

  // The member's loaded record, else one made of this row.
  UserPtr Record() const;
};

// The player's team in one period of a team event. Once that is over scores only rise and nobody is dropped, because
// members who have claimed delete their points.
struct TeamEventGroup : ContestGroup<TeamEventUser> {
  explicit TeamEventGroup(const TeamEventKeys& keys) : keys(&keys) {}

  // The stored record, if it is this player's in this team.
  template <class Record>
  static std::optional<Record> LoadOwn(const TeamEventKeys& keys) {
    std::optional<Record> record = StoredRecord::Load<Record>(keys.record);
    if (record && record->HasLeftTeam()) {
      record.reset();
      EventReset::EndMembership(*LiveEvents::Find(keys.id));
    }
    return record && record->IsOwn() ? record : std::nullopt;
  }

  // From now, with the points that the player has won in this period, here or on another device.
  void Begin();
  // Points that are won before that are dated too, or they would pass for those of an earlier period.
  static void DatePoints(const TeamEventKeys& keys);
  // The player has won points in this period, but has not opened the event. He has a share in what comes of it all the
  // same.
  static bool PlaysWithoutRecord(const TeamEventKeys& keys);
  void StoreScoreDate() const;
  bool IsOwn() const;
  // A leader has removed him, or the team has ended.
  bool HasLeftTeam() const;
  bool IsRunning() const;
  bool HasPointsOfCurrentPeriod() const { return IsRunning() && GainOf(CurrentUserID) > 0; }

  // From the loaded players; while there are none, only the player's own points.
  void UpdateMembers();
  // A player's points, if their date makes them this period's.
  int CountedScore(const LBUserDetail& player) const;
  // What a stored score becomes.
  int Updated(int stored, int counted) const { return IsRunning() ? counted : std::max(stored, counted); }
  // In the stored order; -1 for a stranger.
  int GetIndexOfTeamtreasureUser(std::string_view userId) const;
  bool IsMemberExist(std::string_view userId) const { return GetIndexOfTeamtreasureUser(userId) >= 0; }
  // 0 for a stranger.
  int GainOf(std::string_view userId) const;
  int TotalGain() const;

  std::string TeamId;

 private:
  bool HasDatedPoints() const;
  void TakePoints();
  void MatchMembers(const std::vector<std::string>& others);

  const TeamEventKeys* keys;
};
