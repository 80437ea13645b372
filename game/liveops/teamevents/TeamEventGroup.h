#pragma once

#include <optional>

#include "game/core/store/StoredRecord.h"
#include "game/liveops/common/ContestGroup.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/teamevents/TeamEventEntry.h"
#include "game/services/accounts/players/TeamPoints.h"

// Returns how far the player is, for LiveEvent::standing: the latest round for which there are points or a record, and
// a number that is largest for the player's present team.
LiveEvent::Standing TeamEventStanding(const EventEntries& stored, const TeamPoints& keys);

struct TeamEventUser : IBotData {
  static void Describe(Description<TeamEventUser>& type);

  // Returns the member's public record if it is loaded. Otherwise makes one from the fields below.
  UserPtr Record() const;
};

// The stored record of one round of a team event: the player's team, its members and their points.
// After the event's end points can only rise, and only members who have deleted their account are removed. Otherwise
// the team would lose a prize when a member leaves, or when an earlier version of the game deletes a member's points
// after the claim.
struct TeamEventGroup : ContestGroup<TeamEventUser> {
  explicit TeamEventGroup(const TeamPoints& keys) : keys(&keys) {}

  // Returns the stored record, or nothing if it belongs to another player or another team. If the player has left the
  // record's team, this pays what that team had reached, and deletes the record. If there may be a prize, it first
  // waits until the former mates are loaded.
  template <class Record>
  static std::optional<Record> LoadOwn(const TeamPoints& keys) {
    std::optional<Record> record = StoredRecord::Load<Record>(keys.recordKey);
    if (record && record->HasLeftTeam()) {
      const bool isWorthNothing = record->IsRunning() && !Record::kPaysWhileItRuns;
      const bool isKnown = isWorthNothing || AreMembersRead(keys);
      record.reset();
      if (isKnown) {
        EventReset::ResetTeamEvent(*LiveEvents::Find(keys.id));
        keys.FollowPublicScore();
      }
    }
    return record && record->IsOwn() ? record : std::nullopt;
  }

  // Returns the ids of all members in the stored record, including those who have left the team since.
  static std::vector<std::string> StoredMembers(const TeamPoints& keys);
  // Returns the end of the stored record's round, or DateTime::Min() if the round still runs or there is no record.
  static DateTime EndOfStored(const TeamPoints& keys);
  // These two load the team and the members of the stored record: the first with TeamEventEntry::LoadQuietly, the
  // second with TeamEventEntry::ReadPlayers.
  static Routine LoadMembers(const TeamPoints& keys);
  static Promise<bool> ReadMembers(const TeamPoints& keys);
  // Returns true if the members of the stored record are loaded. If its round is over, their public records must also
  // have been read after the end. Before that, nobody knows what the team has won.
  static bool AreMembersRead(const TeamPoints& keys);

  // Makes this a new record that starts now, with the player as the only member. Keeps the points that the player has
  // already won in this round, here or on another device.
  void Begin();
  // True if the player has won points in the running round but has no record yet, for example because they haven't
  // opened the event. Such players get a share of the prizes too.
  static bool PlaysWithoutRecord(const TeamPoints& keys);
  // Call this when the clock is corrected. Points that were won while the clock was behind move to the running round.
  static void FollowClock(const TeamPoints& keys, const ClockLeap& leap);
  void StoreScoreDate() const;
  // Stores how many prizes the player has claimed, plus 1 for the record itself. If two devices have records of the
  // same round and team, the one with the larger number is kept.
  void StoreStage(int claims) const { SPrefs::SetInt(keys->stageKey, 1 + claims); }
  // Deletes the record, but not the player's points: the team mates still need them.
  static void DeleteRecord(const TeamPoints& keys);
  bool IsOwn() const;
  // True if the player is no longer in the record's team, for example because the leader has removed them.
  bool HasLeftTeam() const;
  // True if the player has changed teams during this round, and has won points for the new team too.
  bool HasPointsForNewTeam() const;
  bool IsRunning() const;
  bool HasPointsOfCurrentPeriod() const { return IsRunning() && GainOf(CurrentUserID) > 0; }

  // Updates the members' names, points and ranks from the loaded players. Adds and removes members once all players and
  // teams are loaded.
  void UpdateMembers();
  // Returns the players who have left the team within the last month. While the event runs, returns an empty list,
  // because their points don't count then. After its end they count again, so that all members see the same result.
  std::vector<UserPtr> FormerMembers(std::string_view teamId) const;
  // Returns the points that `player` has won for this team in this round, according to the player's public record.
  int CountedScore(const LBUserDetail& player, std::string_view teamId) const {
    return keys->Of(player, teamId, StartDate);
  }
  // Returns the new value of a member's stored points. While the event runs, that is `counted`. After its end, or after
  // the player has left the team, points can only rise.
  int NewScore(int stored, int counted) const {
    return IsRunning() && !HasLeftTeam() ? counted : std::max(stored, counted);
  }
  // Returns the member's index in `eventGrpUsers`, or -1 for players who aren't in it.
  int GetIndexOfTeamtreasureUser(std::string_view userId) const;
  bool IsMemberExist(std::string_view userId) const { return GetIndexOfTeamtreasureUser(userId) >= 0; }
  // Returns the member's points, or 0 for players who aren't in the record.
  int GainOf(std::string_view userId) const;
  int TotalGain() const;

  std::string TeamId;

 private:
  bool IsOfPresentRound() const;
  void MatchMembers(std::vector<std::string> others);

  const TeamPoints* keys;
};
