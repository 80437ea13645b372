#include "game/board/core/level/BoardRoles.h"
#include "tools/driver/BoardSight.h"
#include "tools/driver/Game.h"
#include "tools/driver/Script.h"

namespace {

Square SquareFrom(Words& words) {
  const Vec2 pair = words.Pair();
  return {int(pair.x), int(pair.y)};
}

Script::Answer Level(Game& game, Words& words) {
  const int level = int(words.Number());
  words.End();
  Manor::EnterLevel(game, level);
  return {};
}

Script::Answer Board(Game&, Words& words) {
  words.End();
  if (!BoardSight::HasBoard()) throw DriverFailure("there is no board");
  return {.details = BoardSight::Describe()};
}

Script::Answer Swap(Game& game, Words& words) {
  const Square from = SquareFrom(words);
  const Square to = SquareFrom(words);
  words.End();
  game.Swipe(from, to);
  return {};
}

Script::Answer Press(Game& game, Words& words) {
  const Square square = SquareFrom(words);
  words.End();
  game.TapAt(game.PointOf(square));
  return {};
}

Script::Answer Moves(Game&, Words& words) {
  const int moves = int(words.Number());
  words.End();
  auto* const limits = FindRole<I_LevelLimits>();
  if (!limits) throw DriverFailure("there is no move counter");
  limits->SetMovesLeft(moves);
  return {};
}

std::function<bool()> QuietBoard(Game&, Words&) {
  return [settled = BoardSight::Settled()]() mutable {
    const auto* const state = FindRole<I_PlayState>();
    return settled() && BoardSight::HasBoard() && (!state || state->BoardState() != BoardStateEnum::Lock);
  };
}

[[maybe_unused]] const bool kAdded[] = {
    Script::AddVerb("level N", Level),   Script::AddVerb("board", Board),   Script::AddVerb("swap C,R C,R", Swap),
    Script::AddVerb("press C,R", Press), Script::AddVerb("moves N", Moves), Script::AddCondition("board", QuietBoard),
};

}  // namespace
