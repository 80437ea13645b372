#include <gtest/gtest.h>

#include <numeric>

#include "engine/json/Json.h"
#include "engine/time/Random.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/liveops/contests/scores/CommonEventController.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "tests/driver/EventPlay.h"
#include "tests/driver/Play.h"
#include "tests/driver/RaceAndDuel.h"
#include "tests/game/liveops/Calendar.h"

namespace {

// With lost tries, story and breaks.
constexpr double kMinutesOfAWin = 11;

double MinutesToTheNextWin(double minutesOfAWin = kMinutesOfAWin) {
  return minutesOfAWin * Random::Range(40, 161) / 100;
}

// His last eight wins, as the pace remembers them.
void HavePlayedBefore(double minutesOfAWin = kMinutesOfAWin) {
  std::vector<int> times;
  for (int win = 0; win < 8; ++win) times.push_back(int(MinutesToTheNextWin(minutesOfAWin) * 60));
  SPrefs::SetString("SecondsBetweenWins", Json::Write(times));
}

bool WinsADuel(Game& game) {
  DavazuzevIvezaController& duel = *DavazuzevIvezaController::instance;
  HavePlayedBefore();
  duel.ActivateDavazuzevIveza();
  int wins = 0;
  for (double minute = MinutesToTheNextWin(); minute < 30; minute += MinutesToTheNextWin()) ++wins;
  game.Prefs().Set(DBKeys::DavazuzevIvezaScore, wins);
  game.SetUtc(GameUtilities::Now().AddMinutes(30.1));
  return duel.UpdateScore() == DavazuzevIvezaController::EventState::Win;
}

struct Racer {
  int minutesADay;
  double minutesOfAWin;
  // His last level takes so much longer than his first, in per cent.
  int slower = 0;
  // From 0 for the first; none.
  int dayMissed = -1;
};

// One race, from Sunday's first sitting on, with half of the day's play at noon and half in the evening.
bool WinsARace(Game& game, const Racer& racer) {
  const auto& [minutesADay, minutesOfAWin, slower, dayMissed] = racer;
  CarRaceController& race = *CarRaceController::instance;
  SPrefs::DeleteKey(DBKeys::CarRaceDataKey);
  game.SetUtc(InMarch(7, 12));
  game.Prefs().Set(DBKeys::Level, 30);
  HavePlayedBefore(minutesOfAWin);
  game.Prefs().Set("PlayedSecondsOfDays", Concat(minutesADay * 60, ","));
  race.ActivateCarRace(true);
  const auto toTheNextWin = [&, minutesOfAWin = minutesOfAWin, slower = slower] {
    const int levels = std::min(game.Prefs().GetInt(DBKeys::Level) - 30, CarRaceUser::kLevelsToFinish);
    return MinutesToTheNextWin(minutesOfAWin * (1 + slower / 100. * levels / CarRaceUser::kLevelsToFinish));
  };
  double next = toTheNextWin();
  for (int sitting = 0; sitting < 14 && !race.IsEventFinished(); ++sitting) {
    if (sitting / 2 == dayMissed) continue;
    const DateTime start = InMarch(7 + sitting / 2, sitting % 2 == 0 ? 12 : 20);
    double lastWin = 0;
    for (; next < minutesADay / 2.; next += toTheNextWin()) {
      game.SetUtc(start.AddMinutes(next));
      GameTimeRecord::TimeSinceStart += int((next - lastWin) * 60);
      lastWin = next;
      game.Prefs().Set(DBKeys::Level, game.Prefs().GetInt(DBKeys::Level) + 1);
      race.UpdateCarRaceUsers();
    }
    GameTimeRecord::TimeSinceStart += int((minutesADay / 2. - lastWin) * 60);
    next -= minutesADay / 2.;
  }
  return race.CheckIsClaimedReward();
}

TEST(Rivals, AnAveragePlayerWinsEverySecondDuelAndRaceHoweverLongADayHePlays) {
  // By their real days: who plays half an hour a day needs nearly all of the race's seven.
  Play({.data = Player().Level(63), .realEvents = true}, [](Game& game) {
    EventPlay::Arrive(game, "CarRaceEvent", InMarch(7, 8));
    const auto percentOf = [](int rounds, const std::function<bool()>& wins) {
      int won = 0;
      for (int round = 0; round < rounds; ++round) won += wins();
      return 100 * won / rounds;
    };
    const int duels = percentOf(400, [&] { return WinsADuel(game); });
    EXPECT_TRUE(duels >= 45 && duels <= 75) << duels;
    for (const Racer& racer :
         std::vector<Racer>{{30, 11},
                            {30, 3},
                            {60, 8},
                            {120, 11},
                            {.minutesADay = 15, .minutesOfAWin = 5, .dayMissed = 2},
                            {.minutesADay = 30, .minutesOfAWin = 4.5, .slower = 33},
                            {.minutesADay = 60, .minutesOfAWin = 8, .slower = 33, .dayMissed = 1}}) {
      const int races = percentOf(150, [&] { return WinsARace(game, racer); });
      EXPECT_TRUE(races >= 35 && races <= 58) << races << " with " << racer.minutesADay << " minutes a day, "
                                              << racer.minutesOfAWin << " a win, slower by " << racer.slower;
    }
  });
}

// From that share of the contest's three days on, with three to four wins a day.
bool WinsTheSpring(Game& game, DateTime start, double joinsAt) {
  constexpr double kHours = 72;
  CommonEventController& spring = *SpringSeasonController::instance;
  game.SetUtc(start.AddHours(joinsAt * kHours));
  spring.ClearDataKey();
  spring.ActivateEvent(true);
  std::vector<double> wins(11);
  for (double& moment : wins) moment = Random::Range(0, 1000) / 1000.;
  std::ranges::sort(wins);
  int points = 0;
  for (const double moment : wins) {
    if (moment < joinsAt) continue;
    game.SetUtc(start.AddHours(moment * kHours));
    game.Prefs().Set("SpringScore", points += Random::Range(3, 10));
    spring.UpdateEventUsers();
  }
  game.SetUtc(start.AddHours(kHours + 1));
  spring.UpdateEventUsers();
  return spring.CheckIsClaimRewardAvalible();
}

TEST(Rivals, AContestIsWonAsOftenFromItsMiddleAsFromItsFirstDayAndNotInItsLastHour) {
  // He is on the board for a hundred seconds a level.
  Play({.data = Player().Level(63).With("MinPlayTimeKey", 60).With("MaxPlayTimeKey", 140)}, [](Game& game) {
    EventPlay::Arrive(game, "SpringSeasonEvent", InMarch(4, 8));
    for (const auto& [joinsAt, least, most] : {std::tuple(0.01, 25, 60), {0.5, 25, 65}, {0.98, 0, 3}}) {
      int won = 0;
      for (int round = 0; round < 200; ++round) won += WinsTheSpring(game, InMarch(4, 0), joinsAt);
      EXPECT_TRUE(won >= 2 * least && won <= 2 * most) << won / 2 << " per cent, joined at " << joinsAt;
    }
  });
}

TEST(Rivals, ThePaceIsTheMeanOfTheLastEightTimesBetweenWins) {
  Play({.data = Player().Level(30)}, [](Game& game) {
    Manor::GoHome(game);
    const RivalPace& pace = *RivalPace::Instance;
    const auto win = [](int secondsAfter) {
      GameTimeRecord::TimeSinceStart += secondsAfter;
      BridgeSignals::OnContestsScore.Raise();
    };
    win(50);
    EXPECT_EQ(pace.Seconds(), 9 * 60);
    win(30);
    EXPECT_EQ(pace.Seconds(), 2 * 60) << "a lucky minute";
    win(9000);
    EXPECT_EQ(pace.Seconds(), (120 + 1500) / 2) << "a long try";
    for (int level = 0; level < 8; ++level) win(600);
    EXPECT_EQ(pace.Seconds(), 600);
    EXPECT_EQ(pace.UsualSeconds(), (120 + 1500 + 8 * 600) / 10);
    std::vector<int> times = pace.LevelTimes(13, {.percentOfPace = 105, .spread = 0.5f});
    std::ranges::sort(times);
    EXPECT_EQ(times.front(), 540);
    EXPECT_EQ(times.back(), 1110);
  });
}

}  // namespace
