#include "tests/journeys/month/Haste.h"

#include <cstdlib>
#include <random>

#include "engine/time/Clock.h"
#include "tools/driver/Game.h"

namespace {

// Chances in per cent, each time the player looks at a screen.
constexpr int kGoesBack = 10;
constexpr int kLeavesTheGame = 2;
constexpr double kLongestAbsence = 1200;

}  // namespace

bool Haste::IsHasty() { return std::getenv("MANOR_MONTH_HASTY") != nullptr; }

double Haste::Moment(double most) {
  // The seed is the time, so that every day is different.
  static std::mt19937 dice(unsigned(Clock::Utc().UnixMilliseconds()));
  return std::uniform_real_distribution(0.0, most)(dice);
}

void Haste::PressAgain(Game& game, Vec2 point) {
  if (!IsHasty()) return;
  game.TapAt(point);
  game.Advance(Moment(0.5));
  game.TapAt(point);
}

bool Haste::Interrupts(Game& game) {
  if (!IsHasty()) return false;
  const double chance = Moment(100);
  if (chance < kLeavesTheGame) {
    game.Background(Moment(kLongestAbsence));
  } else if (chance < kLeavesTheGame + kGoesBack) {
    game.Back();
  }
  return chance < kLeavesTheGame + kGoesBack;
}
