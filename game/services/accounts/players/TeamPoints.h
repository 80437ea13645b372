#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "game/core/items/AllEvents.h"
#include "game/services/accounts/records/LBUserDetail.h"

struct ClockLeap;

// What a player wins for his team in an event: where this device keeps it, and where his record tells it. Points belong
// to the round and to the team for which they were won. Nothing that he does later takes them away from his mates: the
// record holds the last two rounds, and in each the teams for which he has played.
struct TeamPoints {
  static const TeamPoints Tournament;
  static const TeamPoints Treasure;

  // In the round in which that date lies, in ticks, by the player's record.
  int Of(const LBUserDetail& player, std::string_view team, int64_t date) const;
  // The player's own, as this device knows them.
  int Own(std::string_view team, int64_t date) const;
  // The one that he is in now. Another device may have moved him since this one has counted.
  static std::string OwnTeam();
  bool IsOfOwnTeam() const;
  // The round that runs and his team are those that count on this device. It begins with what he has won in it on
  // another one.
  void Follow() const;
  bool IsFollowed() const;
  // What he has won by a clock that was behind is of the round that runs.
  void Follow(const ClockLeap& leap) const;
  // The same where his record tells that he has won any in it, here or on another device.
  void FollowPublicScore() const;
  // What the record is to tell, with what this device knows.
  std::string RoundsWithOwn(const LBUserDetail& player) const;

  AllEvents id;
  const char* event;
  // The keys of the player's record of a round; of how far it is: 1, and one more for each claim; and of his points
  // with their date and their team.
  const char* recordKey;
  const char* stageKey;
  const char* scoreKey;
  const char* scoreDateKey;
  const char* scoreTeamKey;
  // Those of the last round that gave way here. They may not have been told yet.
  const char* scoreBeforeKey;
  // How many of them another device has won and told. They come once more when its save does.
  const char* scoreElsewhereKey;
  // Games that know no rounds go by these two. Points without a date always count, as those of the seeded players.
  int LBUserDetail::* playersScore;
  int64_t LBUserDetail::* playersScoreDate;
  std::string LBUserDetail::* playersRounds;

 private:
  int PublicScore() const;
  void RaiseToPublicScore() const;
};
