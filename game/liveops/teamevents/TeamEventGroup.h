#pragma once

#include <optional>

#include "game/core/store/StoredRecord.h"
#include "game/liveops/common/ContestGroup.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/teamevents/TeamEventEntry.h"
#include "game/services/accounts/players/TeamPoints.h"

// The latest period of which something is stored.
LiveEvent::Standing TeamEventStanding(const EventEntries& stored, const TeamPoints& keys);

struct TeamEventUser : IBotData {
  static void Describe(Description<TeamEventUser>& type);

  // The member's loaded record, else one made of this row.
  UserPtr Record() const;
};

// The player's team in one period of a team event. Once that is over scores only rise, and only who has deleted his
// account is dropped: what has been won then stays won, also when a member leaves, or plays an older game that deletes
// his points with his claim.
struct TeamEventGroup : ContestGroup<TeamEventUser> {
  explicit TeamEventGroup(const TeamPoints& keys) : keys(&keys) {}

  // The stored record, if it is this player's in this team. Who has left his team is paid what it had reached, as soon
  // as that is known.
  template <class Record>
  static std::optional<Record> LoadOwn(const TeamPoints& keys) {
    std::optional<Record> record = StoredRecord::Load<Record>(keys.recordKey);
    if (record && record->HasLeftTeam()) {
      const bool isWorthNothing = record->IsRunning() && !Record::kPaysWhileItRuns;
      const bool isKnown = isWorthNothing || TeamEventEntry::AreMatesLoaded(StoredMembers(keys));
      record.reset();
      if (isKnown) {
        EventReset::ResetTeamEvent(*LiveEvents::Find(keys.id));
        keys.FollowPublicScore();
      }
    }
    return record && record->IsOwn() ? record : std::nullopt;
  }

  // Those of the stored record, also who has left the team since.
  static std::vector<std::string> StoredMembers(const TeamPoints& keys);
  // With all players and teams, quietly.
  static Routine LoadMembers(const TeamPoints& keys);

  // From now, with the points that the player has won in this period, here or on another device.
  void Begin();
  // The player has won points in this period, but has not opened the event. He has a share in what comes of it all the
  // same.
  static bool PlaysWithoutRecord(const TeamPoints& keys);
  // Those that he has won by a clock which was behind are of the running round.
  static void FollowClock(const TeamPoints& keys, const ClockLeap& leap);
  void StoreScoreDate() const;
  // With so many claims.
  void StoreStage(int claims) const { SPrefs::SetInt(keys->stageKey, 1 + claims); }
  // The points stay, for the others go by them.
  static void End(const TeamPoints& keys);
  bool IsOwn() const;
  // A leader has removed him, or the team has ended.
  bool HasLeftTeam() const;
  // While it ran, and has won points for the next one.
  bool HasPlayedOn() const;
  bool IsRunning() const;
  bool HasPointsOfCurrentPeriod() const { return IsRunning() && GainOf(CurrentUserID) > 0; }

  // From the loaded players; while there are none, only the player's own points.
  void UpdateMembers();
  // Who leaves a team is gone while it runs. Once it is over, what he has won for that team counts again for all,
  // whoever has looked meanwhile.
  std::vector<UserPtr> FormerMembers(std::string_view teamId) const;
  // What that player has won for that team in this period.
  int CountedScore(const LBUserDetail& player, std::string_view teamId) const {
    return keys->Of(player, teamId, StartDate);
  }
  // What a stored score becomes.
  int Updated(int stored, int counted) const {
    return IsRunning() && !HasLeftTeam() ? counted : std::max(stored, counted);
  }
  // In the stored order; -1 for a stranger.
  int GetIndexOfTeamtreasureUser(std::string_view userId) const;
  bool IsMemberExist(std::string_view userId) const { return GetIndexOfTeamtreasureUser(userId) >= 0; }
  // 0 for a stranger.
  int GainOf(std::string_view userId) const;
  int TotalGain() const;

  std::string TeamId;

 private:
  bool IsOfPresentRound() const;
  void MatchMembers(std::vector<std::string> others);

  const TeamPoints* keys;
};
