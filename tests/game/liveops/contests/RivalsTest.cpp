#include <gtest/gtest.h>

#include "engine/time/Random.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/contests/league/StarLeagueController.h"
#include "game/liveops/contests/scores/CommonEventController.h"
#include "tests/driver/EventPlay.h"
#include "tests/driver/Play.h"
#include "tests/driver/RaceAndDuel.h"
#include "tests/game/liveops/Calendar.h"

namespace {

// A player who needs between 60 and 240 seconds for a level, so two and a half minutes on average.
DataFolder WithHisPace(int level) {
  return Player().Level(level).With("MinPlayTimeKey", 60).With("MaxPlayTimeKey", 240);
}

int PercentOf(int rounds, const std::function<bool()>& wins) {
  int won = 0;
  for (int round = 0; round < rounds; ++round) won += wins();
  return 100 * won / rounds;
}

// Plays for an hour from the start of a new race, and returns whether the player wins a prize. `minutesOfAWin` is the
// average time that a won level takes.
bool WinsARace(Game& game, double minutesOfAWin) {
  CarRaceController& race = *CarRaceController::instance;
  SPrefs::DeleteKey(DBKeys::CarRaceDataKey);
  const DateTime start = InMarch(7, 12);
  game.SetUtc(start);
  game.Prefs().Set(DBKeys::Level, 30);
  race.ActivateCarRace(true);
  for (double minute = 0; minute < 60; minute += minutesOfAWin * Random::Range(40, 161) / 100) {
    game.SetUtc(start.AddMinutes(minute));
    if (minute > 0) game.Prefs().Set(DBKeys::Level, game.Prefs().GetInt(DBKeys::Level) + 1);
    race.UpdateCarRaceUsers();
  }
  return race.CheckIsClaimedReward();
}

// Joins the contest on its first day and wins `wins` levels with `least` to `most` points each. Returns whether the
// player wins the contest.
bool WinsTheContest(Game& game, CommonEventController& contest, int wins, int least, int most) {
  game.SetUtc(InMarch(4, 8));
  contest.ClearDataKey();
  contest.ActivateEvent(true);
  int points = 0;
  for (int win = 0; win < wins; ++win)
    game.Prefs().Set(contest.EventScoreKey, points += Random::Range(least, most + 1));
  for (const int hour : {10, 20, 30, 40, 50, 60}) {
    game.SetUtc(InMarch(4, 8).AddHours(hour));
    contest.UpdateEventUsers();
  }
  game.SetUtc(InMarch(7, 1));
  contest.UpdateEventUsers();
  return contest.CheckIsClaimRewardAvalible();
}

bool WinsTheLeague(Game& game, int wins) {
  StarLeagueController& league = *StarLeagueController::instance;
  game.SetUtc(InMarch(4, 8));
  league.ClearDataKey();
  league.ActivateKeyLeague();
  game.Prefs().Set("StarLeagueScore", wins);
  game.SetUtc(InMarch(7, 1));
  league.UpdateStarLeagueUsers();
  return league.HasNewsFeedClaim();
}

TEST(Rivals, CanBeBeatenByWhoPlaysAWhile) {
  Play({.data = WithHisPace(63)}, [](Game& game) {
    EventPlay::Arrive(game, "SpringSeasonEvent", InMarch(4, 8));
    const auto wins = [&](CommonEventController& contest, int least, int most) {
      return [&game, &contest, least, most] { return WinsTheContest(game, contest, 11, least, most); };
    };
    const struct {
      const char* contest;
      std::function<bool()> wins;
    } cases[] = {{"a race in an hour", [&] { return WinsARace(game, 4); }},
                 {"the spring season with 11 levels", wins(*SpringSeasonController::instance, 3, 9)},
                 {"blast fever with 11 levels", wins(*BlastFeverController::instance, 1, 5)},
                 {"the league with 16 levels", [&] { return WinsTheLeague(game, 16); }}};
    for (const auto& row : cases) {
      const int percent = PercentOf(200, row.wins);
      EXPECT_TRUE(percent >= 25 && percent <= 70) << percent << " per cent win " << row.contest;
    }
  });
}

}  // namespace
