/*
 * Speeds up the game's clock when a move begins on a board that is still busy, and sets it back
 * after a pause. The pause is measured in unscaled time, so the faster clock doesn't shorten it.
 */
#include "game/board/core/input/BoardPace.h"

#include "engine/time/Clock.h"
#include "game/board/core/animation/BoardRest.h"
#include "game/board/core/level/BoardRoles.h"

namespace {

constexpr float kBriskScale = 1.5f;
constexpr double kPauseSeconds = 2;

// Whoever else has changed the time scale meanwhile keeps it.
void EndBriskness() {
  if (Clock::Scale() == kBriskScale) Clock::SetScale(1);
}

}  // namespace

void BoardPace::NoteMove() {
  // While the board is already brisk, the running routine goes on, because it sees the new motion
  // itself.
  if (Clock::Scale() != 1 || !BoardRest::IsBusy()) return;
  Clock::SetScale(kBriskScale);
  brisk.Stop();
  brisk = RunFor(this, UntilAPause());
}

void BoardPace::Reset() {
  brisk.Stop();
  EndBriskness();
}

Routine BoardPace::UntilAPause() {
  for (double lastBusy = Clock::Unscaled(); Clock::Unscaled() < lastBusy + kPauseSeconds;) {
    if (PlayState() && PlayState()->IsComplete()) break;
    // Each busy frame starts the two seconds anew.
    if (BoardRest::IsBusy()) lastBusy = Clock::Unscaled();
    co_await NextFrame();
  }
  EndBriskness();
}
