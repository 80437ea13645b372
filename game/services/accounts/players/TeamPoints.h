#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "game/core/items/AllEvents.h"
#include "game/services/accounts/records/LBUserDetail.h"

struct ClockLeap;

// The points that a player wins for the team in a team event. They are in this device's local store and in the player's
// public record. Points belong to the round and the team in which they were won, and the team keeps them whatever the
// player does later. So the record has the last two rounds, each with all teams for which the player has won points.
struct TeamPoints {
  static const TeamPoints Tournament;
  static const TeamPoints Treasure;

  // Returns the points in that player's record for that team, in the round to which `date` (ticks) belongs.
  int Of(const LBUserDetail& player, std::string_view team, int64_t date) const;
  // Returns the signed-in player's points for that team in that round, as counted on this device.
  int Own(std::string_view team, int64_t date) const;
  // `OwnTeam` returns the id of the player's present team. `IsOfOwnTeam` tells whether this device's points are for
  // that team. The player may have changed teams on another device.
  static std::string OwnTeam();
  bool IsOfOwnTeam() const;
  // Call this before you add points. If this device still counts an earlier round or another team, starts counting for
  // the running round and the present team. Begins with the points that the player has already won there, also on other
  // devices.
  void Follow() const;
  bool IsFollowed() const;
  // Call this when the server has corrected the clock. Points that were won while the clock was behind move to the
  // running round.
  void Follow(const ClockLeap& leap) const;
  // Like `Follow`, and also adds points that are only in the public record. Does nothing if this device has a record of
  // the event, or if the public record has no points for the running round.
  void FollowPublicScore() const;
  // Returns the text for `playersRounds`: the rounds in the player's record, merged with the points on this device.
  std::string RoundsWithOwn(const LBUserDetail& player) const;

  AllEvents id;
  const char* event;
  // Keys of the local store. `recordKey` has the round's record, with the team's members. `stageKey` has 1, and one
  // more for each claimed prize. The other three have the player's points, when they were last won, and for which team.
  const char* recordKey;
  const char* stageKey;
  const char* scoreKey;
  const char* scoreDateKey;
  const char* scoreTeamKey;
  // The points of the round that was counted on this device before. They may not be in the public record yet.
  const char* scoreBeforeKey;
  // How many of the points were won on another device. This device has read them in the public record, so they must not
  // be added again when that device's cloud save arrives.
  const char* scoreElsewhereKey;
  // Fields of the public record. `playersRounds` has all points. The first two have only the latest ones, for earlier
  // versions of the game. Points without a date always count; the invented players in the development database have
  // such points.
  int LBUserDetail::* playersScore;
  int64_t LBUserDetail::* playersScoreDate;
  std::string LBUserDetail::* playersRounds;

 private:
  int PublicScore() const;
  void RaiseToPublicScore() const;
};
