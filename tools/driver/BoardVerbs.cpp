/*
 * Adds the script verbs that enter a level, show the board and make moves on it, along with a wait
 * condition and a trick for the monkey. "swap" and "press" go through real touches at a square's
 * place on the screen, whereas "move" calls the game's own controls. TakesMoves guards both "move"
 * and the trick, so the monkey proposes a move only when the verb would accept it at that moment.
 */
#include <cstdlib>

#include "engine/files/Assets.h"
#include "engine/input/Input.h"
#include "engine/time/Random.h"
#include "game/board/core/hints/GameplayCandyHintsManager.h"
#include "game/board/core/input/Match3UserControls.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/source/LoadLevelFromScriptable.h"
#include "game/level/tutorials/Match3TutorialController.h"
#include "game/startup/loading/LoadingManager.h"
#include "tools/driver/BoardSight.h"
#include "tools/driver/Game.h"
#include "tools/driver/Monkey.h"
#include "tools/driver/Script.h"
#include "tools/driver/Sight.h"

namespace {

// Reads "C,R", the column before the row. Fractions are cut off, so "2.9,3" means column 2, row 3.
Square SquareFrom(Words& words) {
  const Vec2 pair = words.Pair();
  return {int(pair.x), int(pair.y)};
}

Script::Answer Level(Game& game, Words& words) {
  const int level = int(words.Number());
  words.End();
  game.Begin();
  // Checked before entering, so that a wrong number gives a clear message.
  if (!Assets::Exists<std::string>(LoadLevelFromScriptable::PathOf(level)))
    throw DriverFailure(Concat("there is no level ", level));
  GameSteps::EnterLevel(game, level);
  return {};
}

Script::Answer Board(Game&, Words& words) {
  words.End();
  if (!BoardSight::HasBoard()) throw DriverFailure("there is no board");
  return {.details = BoardSight::Describe()};
}

// Throws if a widget lies over the square. The widget would take the touch instead of the board.
void DemandFreeSquare(Game& game, Square square) {
  // A hit on something that isn't a widget is fine, and so is no hit at all.
  const Hit hit = Input::HitAt(game.PointOf(square));
  if (hit && hit.isWidget) throw DriverFailure(Sight::ShortPath(*hit.object) + " lies over the board");
}

Script::Answer Swap(Game& game, Words& words) {
  const Square from = SquareFrom(words);
  const Square to = SquareFrom(words);
  words.End();
  // The sum of both distances must be 1. From 3,4 to 3,5 it is 1; to the diagonal 4,5 it is 2, and
  // to the same square it is 0, so both of these are refused.
  if (std::abs(from.column - to.column) + std::abs(from.row - to.row) != 1)
    throw DriverFailure("only neighbours change places");
  // Only the starting square is tested, because the touch goes down there.
  DemandFreeSquare(game, from);
  game.Swipe(from, to);
  return {};
}

Script::Answer Press(Game& game, Words& words) {
  const Square square = SquareFrom(words);
  words.End();
  DemandFreeSquare(game, square);
  game.TapAt(game.PointOf(square));
  return {};
}

Script::Answer Moves(Game&, Words& words) {
  const int moves = int(words.Number());
  words.End();
  // Zero is allowed; a negative number counts as wrong use of the verb.
  if (moves < 0) throw Script::Misused();
  auto* const limits = FindRole<I_LevelLimits>();
  if (!limits) throw DriverFailure("there is no move counter");
  limits->SetMovesLeft(moves);
  return {};
}

std::function<bool()> QuietBoard(Game&, Words&) {
  return [settled = BoardSight::Settled()]() mutable {
    const auto state = PlayState();
    // settled() must come first, because it counts frames only when called. Behind another test it
    // would miss busy frames and could keep an old count. HasBoard is still needed, as a missing
    // board counts as quiet.
    return settled() && BoardSight::HasBoard() && (!state || state->BoardState() != BoardStateEnum::Lock);
  };
}

// HasBoard comes first, so the play state is asked only if a level is loaded.
bool TakesMoves() { return BoardSight::HasBoard() && PlayState() && !PlayState()->IsUserInterActionLocked(); }

// Makes the move that the tutorial asks for. Without a tutorial, makes the first swap that matches.
Script::Answer Move(Game&, Words& words) {
  words.End();
  if (!TakesMoves()) throw DriverFailure("the board takes no move");
  if (Match3TutorialController::Instance->HasTutorial()) {
    Match3TutorialController::Instance->MockUserInput();
    return {};
  }
  const std::vector<FittedHintTemplate> fits = GameplayCandyHintsManager::Instance->CheckAllSwapHints();
  if (fits.empty()) throw DriverFailure("nothing matches");
  // The second argument is the step from the first square to its neighbour: from (2,3) to (3,3) it
  // is (1,0).
  Match3UserControls::Instance->OnSwap(fits.front().primaryPos, fits.front().mainPos - fits.front().primaryPos);
  return {};
}

// Returns the command to run next, or nothing if the board has no use for one now. A tutorial is
// answered before the dice are thrown, so "win" can't cut it short.
std::optional<std::string> PlayOnTheBoard(Random& dice) {
  if (!TakesMoves() || !GameSteps::OpenPopups().empty() || LoadingManager::Instance->IsLoading()) return std::nullopt;
  if (Match3TutorialController::Instance->HasTutorial()) return "move";
  if (dice.NextChance(0.07f)) return "win";
  return GameplayCandyHintsManager::Instance->CheckAllSwapHints().empty() ? std::nullopt : std::optional("move");
}

// The verbs are registered as a side effect of initialising this array; nobody reads the values.
[[maybe_unused]] const bool kAdded[] = {
    Script::AddVerb("move", Move),     Monkey::AddTrick(0.5f, PlayOnTheBoard),    Script::AddVerb("level N", Level),
    Script::AddVerb("board", Board),   Script::AddVerb("swap C,R C,R", Swap),     Script::AddVerb("press C,R", Press),
    Script::AddVerb("moves N", Moves), Script::AddCondition("board", QuietBoard),
};

}  // namespace
