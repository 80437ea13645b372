/*
 * Searches the board for matching shapes. A search takes the piece on one square, can stop early
 * if the neighbours rule out a match, and then lays the shapes over the square in list order,
 * sharing the looked-up neighbours between all tries. The methods built on it either report the
 * fit or pass it to ApplyMatch. InitTemplates must run first, since empty lists match nothing.
 */
#include "game/board/core/matching/Match3BoardTemplatesManager.h"

#include <algorithm>

#include "game/board/core/matching/MatchShapes.h"
#include "game/board/core/squares/MyBoardManager.h"

REGISTER(Match3BoardTemplatesManager);

namespace {

constexpr int kHighestPrimitivePriority = 10;

// Returns the square's piece, or null if it can't be part of a match now. For example, the square may be locked or
// covered.
const DropCandyItemModel* MatchablePieceAt(const MyBoardManager& board, SquarePos position) {
  const MyBoardItemSquareModel* const square = position.squareItemModel();
  if (!square || !square->IsPlayable() || !board.ValidatePosition(position) || board.IsLocked(position)) return nullptr;
  const BoardCandyObstacleItemModel* const cover = square->PriorObstacle();
  const DropCandyItemModel* const piece = square->DropItem();
  return piece && piece->isCandyMatchable && (!cover || cover->allowSame) ? piece : nullptr;
}

// Tells which squares around a piece hold a matching piece. It looks each square up only once.
class Surroundings {
 public:
  Surroundings(const MyBoardManager& board, SquarePos center, const DropCandyItemModel& piece)
      : board(board), center(center), piece(piece) {}

  bool Matches(SquarePos step) {
    if (std::abs(step.SquareCol) > kReach || std::abs(step.SquareRow) > kReach) return LookUp(step);
    // An empty entry means not looked up yet, unlike false. Steps from -4 to 4 become indices 0 to
    // 8.
    std::optional<bool>& answer = known[step.SquareCol + kReach][step.SquareRow + kReach];
    if (!answer) answer = LookUp(step);
    return *answer;
  }

  // Quickly rules out most squares: true if two neighbours match, or one neighbour and the square beyond it.
  bool PreCheck() {
    int neighbours = 0;
    for (const SquarePos step : SquarePos::FourNeighbours) {
      // Passing proves no match: two neighbours at a corner are enough, even if the fourth piece
      // of a block is missing.
      if (Matches(step) && (++neighbours > 1 || Matches(step * 2))) return true;
    }
    return false;
  }

  bool Fits(const Match3BoardItemTemplate& shape, SquarePos anchor) {
    for (const SquarePos cell : shape.positions) {
      // Shifts the shape so that the anchor lies on the centre. For a line with cells 0, 1 and 2
      // and anchor 1, the steps are -1, 0 and 1.
      if (!Matches(cell - anchor)) return false;
    }
    return true;
  }

 private:
  // The distance from one end of a line of five pieces to the other.
  static constexpr int kReach = 4;

  bool LookUp(SquarePos step) const {
    const DropCandyItemModel* const other = MatchablePieceAt(board, center + step);
    return other && piece.IsMatch(*other);
  }

  const MyBoardManager& board;
  const SquarePos center;
  const DropCandyItemModel& piece;
  std::optional<bool> known[2 * kReach + 1][2 * kReach + 1];
};

}  // namespace

void Match3BoardTemplatesManager::InitTemplates() {
  // A second call must not touch the lists, because fitted templates point into them.
  if (!allTemplates.empty()) return;
  for (const auto& [place, shape] : MatchShapes()) {
    auto& list = shape.priority <= kHighestPrimitivePriority ? primitiveTemplates : complexTemplates;
    // Lets shapes arrive in any order of `place`: place 3 in an empty list makes 4 entries. An
    // entry without cells can't match, because FitTemplates takes its anchors from the cells.
    if (int(list.size()) <= place) list.resize(place + 1);
    list[place] = shape;
    allTemplates.push_back(shape);
  }
}

std::optional<MyFittedSwapTemplate> Match3BoardTemplatesManager::FitTemplates(
    SquarePos position, std::span<const Match3BoardItemTemplate> searchTemplates, bool enablePreCheck) const {
  const MyBoardManager& board = *MyBoardManager::Instance;
  const DropCandyItemModel* const piece = MatchablePieceAt(board, position);
  if (!piece) return std::nullopt;
  Surroundings surroundings(board, position, *piece);
  if (enablePreCheck && !surroundings.PreCheck()) return std::nullopt;
  for (const Match3BoardItemTemplate& shape : searchTemplates) {
    // All anchors of one shape are tried before the next shape, so an earlier shape wins wherever
    // the square lies in it.
    for (const SquarePos anchor : shape.positions) {
      if (surroundings.Fits(shape, anchor)) return MyFittedSwapTemplate{&shape, anchor};
    }
  }
  return std::nullopt;
}

std::optional<MyFittedSwapTemplate> Match3BoardTemplatesManager::FindFittedTemplate(SquarePos position) const {
  const std::optional<MyFittedSwapTemplate> fit = FitTemplates(position, allTemplates, true);
  const auto rests = [](SquarePos square) { return square.squareItemModel()->IsStable(); };
  // Only the first fit is tested. If one of its pieces still moves, no later shape is tried in its
  // place.
  return fit && std::ranges::all_of(fit->SquaresAt(position), rests) ? fit : std::nullopt;
}

bool Match3BoardTemplatesManager::CheckInitialBoardMatches(SquarePos position) const {
  return FitTemplates(position, primitiveTemplates, false).has_value();
}

bool Match3BoardTemplatesManager::CheckLocalMatch(SquarePos position) {
  const std::optional<MyFittedSwapTemplate> fit = FindFittedTemplate(position);
  return fit && ApplyMatch(position, *fit);
}

void Match3BoardTemplatesManager::CheckAll() {
  // A match locks its squares while its bare pieces are removed, so squares visited later can't
  // use them again.
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) CheckLocalMatch(square.pos);
}
