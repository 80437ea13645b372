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
// So long the automatic player is on the board for a win, lost tries included.
constexpr double kSecondsOnTheBoard = 140;

double SettingOr(const char* name, double otherwise) {
  const char* const wanted = std::getenv(name);
  return wanted ? std::atof(wanted) : otherwise;
}

// A player who needs so many minutes for a win, two half hours a day, from the first day of a race to its last.
class ContestWeek {
 public:
  ContestWeek(double minutesOfAWin, int week) : minutesOfAWin(minutesOfAWin), dice(week) {}

  void Live(Game& game);
  // As who has played before.
  DataFolder Data();

 private:
  void Sit(Game& game, Regular& player);
  void NoteDuel();
  void Rest() { rest = std::max(0.0, SecondsToNextWin() - kSecondsOnTheBoard); }
  double SecondsToNextWin() { return minutesOfAWin * 60 * std::uniform_real_distribution(0.4, 1.6)(dice); }

  double minutesOfAWin;
  std::mt19937 dice;
  // Until he goes back to the board.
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

// Story, reading and breaks: the clock and the count of played time go on, and no frame is drawn.
void PassPlayTime(Game& game, double seconds) {
  if (seconds <= 0) return;
  game.Background(seconds);
  GameTimeRecord::TimeSinceStart += int(seconds);
}

void ContestWeek::Sit(Game& game, Regular& player) {
  const DateTime end = Clock::Utc().AddSeconds(kSecondsOfASitting);
  // Who starts a duel starts a level with it; else he goes on where he stopped.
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

// A measurement, run by hand: see README.md.
TEST(Contests, DISABLED_AtAPlayersPace) {
  const double pace = SettingOr("MANOR_PACE", 11);
  for (int week = 1; week <= int(SettingOr("MANOR_WEEKS", kWeeks)); ++week) {
    ContestWeek contests(pace, week);
    Play({.data = contests.Data(), .seed = uint64_t(week), .realEvents = true},
         [&](Game& game) { contests.Live(game); });
  }
}

}  // namespace
