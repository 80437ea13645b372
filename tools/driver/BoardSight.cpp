/*
 * Turns the live board into text and tells whether it is at rest. Describe draws the squares
 * through Grid, where each square's word grows from its piece and obstacles to the status of every
 * board manager and a lock mark, and then appends lines about the level. Held gathers what still
 * keeps the board busy; IsQuiet builds on it, and Settled counts quiet frames in a row. Nothing
 * here changes the board.
 */
#include "tools/driver/BoardSight.h"

#include "engine/objects/GameObject.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/areas/BoardAreaMover.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/squares/MyBoardManager.h"

namespace {

using enum DropItemType;

// Read in both directions, so letters and pieces must each stay unique. Case matters: "b" is a
// blue piece, but "B" is a bomb.
constexpr std::pair<std::string_view, DropItemType> kLetters[] = {
    {"r", RedColor},       {"g", GreenColor},  {"b", BlueColor},         {"y", YellowColor},
    {"p", PurpleColor},    {"o", OrangeColor}, {"?", RandomDropColor},   {"H", RocketHorizontal},
    {"V", RocketVertical}, {"B", Bomb},        {"M", MultiColorBooster}, {"P", Propeller},
};

void Join(std::string& word, const std::string& part) {
  if (!part.empty()) word += word.empty() ? part : "+" + part;
}

// A status is joined even to an empty square, which then reads ".+" and the status. The "!" of a
// locked square comes last, as in "r!".
std::string FullWordOf(SquarePos pos) {
  std::string word = BoardSight::WordOf(*pos.squareItemModel());
  for (const BoardManagerBase* const manager : BoardManagerBase::All()) Join(word, manager->StatusOf(pos));
  return MyBoardManager::Instance->IsLocked(pos) ? word + "!" : word;
}

// Builds all lines side by side, one column at a time. lines[0] holds the column numbers and
// lines[row + 1] holds a row, so the reversed output puts the highest row on top and the column
// numbers at the bottom.
std::string Grid(int width, int height) {
  constexpr size_t kRowLabel = 3;
  std::vector<std::string> lines(height + 1);
  // Brings all lines to one length, at least one space beyond the longest. If a row label takes 3
  // characters and the widest word is "b+CrossRope1" with 12, that line has 15, and the next
  // column starts after 16.
  const auto pad = [&lines](size_t least) {
    for (const std::string& line : lines) least = std::max(least, line.size() + 1);
    for (std::string& line : lines) line.resize(least, ' ');
  };
  for (int row = 0; row < height; ++row) lines[row + 1] = std::to_string(row);
  for (int col = 0; col < width; ++col) {
    pad(kRowLabel);
    lines[0] += std::to_string(col);
    for (int row = 0; row < height; ++row) lines[row + 1] += FullWordOf({col, row});
  }
  std::string text;
  for (auto line = lines.rbegin(); line != lines.rend(); ++line) text += "  " + *line + "\n";
  return text;
}

}  // namespace

bool BoardSight::HasBoard() { return MyBoardManager::Instance && MyBoardManager::Instance->currentLevel; }

std::string BoardSight::WordOf(DropItemType piece) {
  for (const auto& [letter, kind] : kLetters) {
    if (kind == piece) return std::string(letter);
  }
  return EnumName(piece);
}

// The letters are tried first; any other word must be the name of an enum value.
std::optional<DropItemType> BoardSight::PieceOf(std::string_view word) {
  for (const auto& [letter, kind] : kLetters) {
    if (letter == word) return kind;
  }
  return ParseEnum<DropItemType>(word);
}

std::string BoardSight::WordOf(const MyBoardItemSquareModel& square) {
  // The order matters: a hole is told apart before the test for emptiness. An obstacle without a
  // piece stands alone, with no "+" before it.
  if (!square.IsPlayable()) return "#";
  if (square.IsEmpty()) return ".";
  std::string word = square.HasDropItem() ? WordOf(square.DropItem()->type) : "";
  for (const ObstacleModelPtr& obstacle : square.container->obstaclesItemModel) {
    Join(word, obstacle->type == ObstacleItemType::ItemBlockPlaceholderEnum ? "block" : EnumName(obstacle->type));
  }
  return word.empty() ? "." : word;
}

std::vector<std::string> BoardSight::Held() {
  if (!HasBoard()) return {};
  std::vector<std::string> held = BoardAnimationTrackMaster::Instance->Keys();
  // A square with several locks gives one entry for each of them.
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance->GetAllSquares()) {
    for (const std::string& label : MyBoardManager::Instance->LockKeys(square.pos))
      held.push_back(Concat(square.pos, ": ", label));
  }
  return held;
}

bool BoardSight::IsQuiet() {
  if (!HasBoard()) return true;
  if (BoardAnimationTrackMaster::Instance->IsAnyPlaying()) return false;
  // Held repeats the look at the animations, but adds the locks of the squares.
  return MyBoardManager::Instance->Object().Get<BoardAreaMover>()->IsIdle() && Held().empty();
}

std::function<bool()> BoardSight::Settled() {
  constexpr int kQuietFrames = 30;
  // The count lives in the returned function, so each call of Settled starts afresh. One busy
  // frame sets it back to 0, and it takes the 31st quiet call in a row to return true. It must be
  // called once per frame to measure time.
  return [frames = 0]() mutable {
    frames = IsQuiet() ? frames + 1 : 0;
    return frames > kQuietFrames;
  };
}

// Needs a board, so callers check HasBoard first. The move counter and the play state are left out
// if they don't exist.
std::string BoardSight::Describe() {
  const MyBoardManager& board = *MyBoardManager::Instance;
  std::string text = Grid(board.currentLevel->boardWidth, board.currentLevel->boardHeight);
  if (const auto* const limits = FindRole<I_LevelLimits>()) text += Concat("  moves ", limits->MovesLeft(), "\n");
  if (PlayState()) text += Concat("  state ", EnumName(PlayState()->BoardState()), "\n");
  for (const GoalModelPtr& goal : Match3MyTargetItemManager::Instance->currentItembaseTargetsItem)
    text += Concat("  goal ", EnumName(goal->match3targetItemType), " ", goal->current, "/", goal->amount, "\n");
  if (board.IsMultipleBoard())
    text += Concat("  area ", board.currentLevel->boardBaseAreas[board.activeBoardAreaIndex], "\n");
  for (const BoardManagerBase* const manager : BoardManagerBase::All()) {
    if (const std::string line = manager->StatusLine(); !line.empty()) text += Concat("  ", line, "\n");
  }
  for (const std::string& key : Held()) text += Concat("  held ", key, "\n");
  return text;
}
