/*
 * Drives a real board for tests: it loads a level, turns squares into finger gestures or direct
 * hits, and reads the board back as pieces, obstacles and words. Load hands the level to the level
 * master and returns once the board is built. Reads go straight to the board's models, so call
 * Settle after a move before checking its result. PlayBoard wraps a test body in this order and
 * ends with the check for held squares.
 */
#include "tests/driver/BoardPlay.h"

#include "game/board/core/data/LevelFile.h"
#include "game/board/core/hints/GameplayCandyHintsManager.h"
#include "game/board/core/hits/TriggeringCandyHelpers.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/core/app/SceneNames.h"
#include "tools/driver/BoardSight.h"

namespace {

Square SquareOf(SquarePos pos) { return {pos.SquareCol, pos.SquareRow}; }

}  // namespace

Board::Board(Game& game, const LevelPicture& level) : game(game) { Load(level); }

void Board::Load(const LevelPicture& level) {
  const auto data = std::make_shared<CandyLevelData>(level.Data());
  // Refuses a bad level before the level master is touched, so the board in play stays as it was.
  if (const auto problem = LevelFile::Check(*data)) throw DriverFailure("the level is refused: " + *problem);
  const Ref<MyCandyLevelMaster> master = game.Get<MyCandyLevelMaster>();
  master->editorLevel = data;
  // There are three cases. A standing board is reset in place with the new data. With neither a
  // board nor a board manager, the level scene is opened. With a manager but no board yet, the
  // scene is already there, and the wait below is enough.
  if (BoardSight::HasBoard()) {
    master->currentLevelNoData = data;
    master->ResetCurrentLevelData({});
  } else if (!MyBoardManager::Instance) {
    game.Open(SceneNames::kLevel);
  }
  game.Until("the board is built", BoardSight::HasBoard);
  // A small board often has no possible move. The game would then shuffle it, so switch off the hints, which start
  // that.
  GameplayCandyHintsManager::Instance->IsInitlized = false;
  GameplayCandyHintsManager::Instance->ClearData();
  game.Step();
}

void Board::Swap(SquarePos from, SquarePos to) { game.Swipe(SquareOf(from), SquareOf(to)); }

void Board::Press(SquarePos square) { game.TapAt(game.PointOf(SquareOf(square))); }

void Board::Hit(SquarePos square, TriggeredSourceType source, DropItemType cause) {
  // Each call takes a new id, so two hits in a row count as separate events.
  TriggeringCandyHelpers::TriggerEvent(square, source, UniqueIncreamentalID::GetNewId(), cause);
}

void Board::Settle(double limit) { game.Until("the board has settled", BoardSight::Settled(), limit); }

MyBoardItemSquareModel& Board::At(SquarePos square) const {
  MyBoardItemSquareModel* const model = square.squareItemModel();
  // A wrong position fails the test here with a readable message. Drop, Obstacle and Row rely on
  // this, so their "none" means an empty square, not a missing one.
  if (!model) throw DriverFailure("there is no square " + square.ToString());
  return *model;
}

DropItemType Board::Drop(SquarePos square) const {
  return At(square).HasDropItem() ? At(square).DropItem()->type : DropItemType::None;
}

ObstacleItemType Board::Obstacle(SquarePos square) const {
  const BoardCandyObstacleItemModel* const top = At(square).PriorObstacle();
  return top ? top->type : ObstacleItemType::None;
}

std::string Board::Row(int row) const {
  std::string words;
  // Columns run from left to right, with a space before each word but the first: a width of 4
  // gives four words and three spaces.
  for (int col = 0; col < MyBoardManager::Instance->currentLevel->boardWidth; ++col)
    words += (col > 0 ? " " : "") + BoardSight::WordOf(At({col, row}));
  return words;
}

int Board::Count(DropItemType type) const {
  return int(std::ranges::count_if(*MyBoardManager::Instance->GetAllSquares(), [&](const auto& square) {
    // Squares that aren't playable are skipped first. Count(DropItemType::None) therefore gives
    // the empty playable squares and leaves out the holes.
    return square.IsPlayable() && Drop(square.pos) == type;
  }));
}

int Board::Count(ObstacleItemType type) const {
  // Counts squares, so a square adds at most one, however many layers its obstacle has.
  return int(std::ranges::count_if(*MyBoardManager::Instance->GetAllSquares(),
                                   [&](const auto& square) { return square.HasAnyObstacleItemType({&type, 1}); }));
}

void Board::ExpectNothingHeld() const { EXPECT_EQ(BoardSight::Held(), std::vector<std::string>()); }

void PlayBoard(const LevelPicture& level, const std::function<void(Board&)>& body, const PlayOptions& options) {
  PlayOptions inTheLevel = options;
  // Replaces whatever scene the caller's options name, because Load expects to run in the level
  // scene.
  inTheLevel.open = SceneNames::kLevel;
  Play(inTheLevel, [&](Game& game) {
    Board board(game, level);
    body(board);
    board.Settle();
    board.ExpectNothingHeld();
  });
}
