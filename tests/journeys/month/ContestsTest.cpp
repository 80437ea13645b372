#include <iostream>
#include <random>

#include "engine/json/Json.h"
#include "engine/time/Clock.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/liveops/contests/duel/DavazuzevIvezaController.h"
#include "tests/driver/Player.h"
#include "tests/journeys/month/Regular.h"

namespace {

constexpr int kWeeks = 8;
constexpr int kFirstLevel = 63;
constexpr int kDays = 4;
constexpr int kSittingHours[] = {12, 20};
constexpr double kSecondsOfASitting = 30 * 60;
// How long the automatic player needs for a win, including the tries that are lost.
constexpr double kSecondsOnTheBoard = 140;

double SettingOr(const char* name, double otherwise) {
  const char* const wanted = std::getenv(name);
  return wanted ? std::atof(wanted) : otherwise;
}

// A player who needs `minutesOfAWin` minutes for each won level. They play for half an hour twice a day, from a race's
// first day to its last.
class ContestWeek {
 public:
  ContestWeek(double minutesOfAWin, int week) : minutesOfAWin(minutesOfAWin), dice(week) {}

  void Live(Game& game);
  // Returns the data of somebody who has played before. The game has measured how long this player needs for a level.
  DataFolder Data();

 private:
  void Sit(Game& game, Regular& player);
  void NoteDuel();
  void Rest() { rest = std::max(0.0, SecondsToNextWin() - kSecondsOnTheBoard); }
  double SecondsToNextWin() { return minutesOfAWin * 60 * std::uniform_real_distribution(0.4, 1.6)(dice); }

  double minutesOfAWin;
  std::mt19937 dice;
  // Seconds until the player goes back to the board.
  double rest = 0;
  std::vector<int> racePrizes;
  int duels = 0;
  int duelsWon = 0;
};

DataFolder ContestWeek::Data() {
  constexpr int kShortest = int(kSecondsOnTheBoard / 2);
  return Player()
      .Level(kFirstLevel)
      .Coins(3000)
      .With("MinPlayTimeKey", kShortest)
      .With("MaxPlayTimeKey", 3 * kShortest);
}

// Lets time pass in which the player watches the story, reads or rests. The count of played time goes on, but no frame
// is drawn.
void PassPlayTime(Game& game, double seconds) {
  if (seconds <= 0) return;
  game.Background(seconds);
  GameTimeRecord::TimeSinceStart += int(seconds);
}

void ContestWeek::Sit(Game& game, Regular& player) {
  const DateTime end = Clock::Utc().AddSeconds(kSecondsOfASitting);
  // If a duel is running, the player has just played its first level, and rests now. Otherwise the rest that the end of
  // the last sitting has cut off goes on.
  if (DavazuzevIvezaController::instance->UpdateScore() == DavazuzevIvezaController::EventState::Running) Rest();
  while (true) {
    const double left = (end - Clock::Utc()).TotalSeconds();
    PassPlayTime(game, std::min(rest, left));
    rest -= std::min(rest, left);
    player.Settle();
    const int level = player.Level();
    if (rest > 0 || Clock::Utc() >= end || !player.PlayLevel()) return;
    if (player.Level() > level) Rest();
  }
}

void ContestWeek::NoteDuel() {
  using enum DavazuzevIvezaController::EventState;
  const auto result = DavazuzevIvezaController::instance->UpdateScore();
  duels += result == Win || result == Loss;
  duelsWon += result == Win;
}

void ContestWeek::Live(Game& game) {
  const auto timeOf = [](int day, int hour) { return DateTime(2026, 3, 8, 0, 0, 0).AddDays(day).AddHours(hour); };
  game.SetUtc(timeOf(0, kSittingHours[0]));
  Regular player(game);
  GameDelegates::onCurrencyChange.Add(&player.diary, [&](ScoreTypeEnum kind, int change) {
    if (kind == ScoreTypeEnum::Coin && change > 0 && game.IsPopupOpen("CarRacePlayAreaPopup"))
      racePrizes.push_back(change);
  });
  game.Step();
  for (int day = 0; day < kDays; ++day) {
    for (const int hour : kSittingHours) {
      const double away = (timeOf(day, hour) - Clock::Utc()).TotalSeconds();
      if (away > 0) game.Background(away);
      if (day > 0) NoteDuel();
      player.WakeUp();
      player.Settle();
      player.AnswerCalls();
      Sit(game, player);
    }
  }
  game.Background(12 * 3600);
  NoteDuel();
  player.Settle();
  player.WakeUp();
  player.AnswerCalls();
  std::cout << minutesOfAWin << " minutes for a win | won " << player.Level() - kFirstLevel << " levels | race prizes "
            << Json::Write(racePrizes) << " | duels " << duels << " won " << duelsWon << "\n"
            << std::flush;
}

// A measurement that is only run by hand. README.md describes it.
TEST(Contests, DISABLED_AtAPlayersPace) {
  const double pace = SettingOr("MANOR_PACE", 11);
  for (int week = 1; week <= int(SettingOr("MANOR_WEEKS", kWeeks)); ++week) {
    ContestWeek contests(pace, week);
    Play({.data = contests.Data(), .seed = uint64_t(week), .realEvents = true},
         [&](Game& game) { contests.Live(game); });
  }
}

}  // namespace
