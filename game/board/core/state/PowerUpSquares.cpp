/*
 * Searches the board for uncovered power-ups and for plain candies that may give way to new ones.
 * Uncovered and Candidates both look at a square through BarePiece, so covered pieces are left out
 * of either list. Candidates shuffles its result, and Spread then picks from it in the given
 * order. All randomness therefore comes from the shuffle.
 */
#include "game/board/core/state/PowerUpSquares.h"

#include <algorithm>

#include "game/board/core/level/I_EnumerableExtensionsProvider.h"
#include "game/board/core/spawning/MyMatch3ItemSpawnController.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"

namespace {

constexpr int kMinColumnGap = 2;
constexpr int kMaxColumnGap = 5;

// Returns the square's piece, or null if an obstacle covers it. Squares under a block hold a placeholder obstacle, so
// they return null too.
const DropCandyItemModel* BarePiece(const MyBoardItemSquareModel& square) {
  return square.IsPlayable() && !square.HasObstacleItem() ? square.DropItem() : nullptr;
}

// Power-ups, pieces that leave at an exit and pieces that the spawner limits must stay. Without a
// spawner, the last check is skipped.
bool IsReplaceable(const DropCandyItemModel& piece) {
  const MyMatch3ItemSpawnController* const spawner = MyMatch3ItemSpawnController::Instance;
  return !piece.IsPowerBoost && !DropCandyItemManager::LeavesAtExit(piece.type) &&
         !(spawner && spawner->IsLimited_Drop(piece.type));
}

// Counts columns only, so two squares in one column have a gap of 0, whatever their rows. If
// `others` is empty, the result is the largest int.
int GapToNearest(SquarePos square, std::span<const SquarePos> others) {
  int nearest = std::numeric_limits<int>::max();
  for (const SquarePos other : others) nearest = std::min(nearest, std::abs(other.SquareCol - square.SquareCol));
  return nearest;
}

}  // namespace

std::vector<SquarePos> PowerUpSquares::Uncovered(std::optional<DropItemType> kind) {
  std::vector<SquarePos> squares;
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
    const DropCandyItemModel* const piece = BarePiece(square);
    if (piece && piece->IsPowerBoost && (!kind || piece->type == kind)) squares.push_back(square.pos);
  }
  return squares;
}

// The ids come in the order of the squares.
std::vector<int> PowerUpSquares::PiecesOn(std::span<const SquarePos> squares) {
  std::vector<int> ids;
  for (const SquarePos square : squares) ids.push_back(square.squareItemModel()->DropItem()->guid);
  return ids;
}

std::vector<SquarePos> PowerUpSquares::Candidates() {
  const MyBoardManager& board = *MyBoardManager::Instance;
  std::vector<SquarePos> squares;
  for (const MyBoardItemSquareModel& square : board) {
    const DropCandyItemModel* const piece = BarePiece(square);
    // Unlike Uncovered, this skips locked squares.
    if (piece && IsReplaceable(*piece) && !board.IsLocked(square.pos)) squares.push_back(square.pos);
  }
  I_EnumerableExtensionsProvider::Shuffle(squares);
  return squares;
}

// Picks greedily in one pass, measuring each candidate against the nearest square chosen so far.
// For columns 0, 1, 3, 9 and a count of 3, it takes 0, rejects 1 (gap 1), takes 3 (gap 3) and
// rejects 9 (gap 6). The result is 0, 3, 1, 9, so it can be longer than `count`, or shorter if
// there are few candidates.
std::vector<SquarePos> PowerUpSquares::Spread(std::span<const SquarePos> candidates, int count) {
  if (count < 1) return {};
  std::vector<SquarePos> chosen;
  std::vector<SquarePos> others;
  for (const SquarePos square : candidates) {
    const int gap = GapToNearest(square, chosen);
    (chosen.empty() || (gap >= kMinColumnGap && gap <= kMaxColumnGap) ? chosen : others).push_back(square);
    if (std::ssize(chosen) == count) return chosen;
  }
  chosen.insert(chosen.end(), others.begin(), others.end());
  return chosen;
}
