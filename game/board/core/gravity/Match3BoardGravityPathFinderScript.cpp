/*
 * Answers two questions without changing the board: where an item goes next, and which square can
 * supply an empty one. Seen from an item, the way leads straight down first and diagonally only if
 * that fails. Seen from an empty square, the search climbs through other empty squares until it
 * meets a movable item or a spawner. Both directions use IsFallableSquare for a single step, so
 * they agree on what blocks a fall. The slide counters outlive a call, while the search stack is
 * cleared for each search.
 */
#include "game/board/core/gravity/Match3BoardGravityPathFinderScript.h"

#include <utility>

#include "engine/time/Random.h"
#include "game/board/core/hits/Walls.h"
#include "game/board/core/spawning/MyMatch3ItemSpawnController.h"
#include "game/board/core/squares/MyBoardManager.h"

namespace {

using PathFinder = Match3BoardGravityPathFinderScript;

// Bounds each walk. A portal whose exit lies above its entrance in the same column could otherwise
// lead the walk up round in a circle.
constexpr int kMaxSteps = 100;

const MyBoardItemSquareModel* PlayableAt(SquarePos position) {
  const MyBoardItemSquareModel* const square = position.squareItemModel();
  return square && square->IsPlayable() ? square : nullptr;
}

bool IsSpawnPoint(SquarePos position) {
  return MyMatch3ItemSpawnController::Instance->IsPositionIsSpawnPoint(position);
}

bool IsPortalExit(SquarePos position) {
  return MyMatch3ItemSpawnController::Instance->IsMatch3PortalOutPoint(position);
}

// Whether ropes keep an item from falling from `start` to `end`. On the board, a rope or a breakable rope is enough. An
// item that comes from outside the board is stopped only by both together, because only both close its spawn point.
bool IsWalled(SquarePos start, SquarePos end) {
  return Walls::AnyBetween(end, start) && (PlayableAt(start) || Walls::BothBetween(end, start));
}

}  // namespace

SquarePos PathFinder::GetUpPos(SquarePos position) {
  return IsPortalExit(position) ? MyMatch3ItemSpawnController::Instance->GetMatch3PortalInPointOf(position)
                                : position + SquarePos::Up;
}

// `start` needs a model but need not be playable, because an item may come in from a square
// outside the board. `end` must be playable, empty and unlocked.
bool PathFinder::IsFallableSquare(SquarePos start, SquarePos end) {
  const MyBoardItemSquareModel* const target = PlayableAt(end);
  if (!start.squareItemModel() || !target || !target->IsEmpty() || MyBoardManager::Instance->IsLocked(end))
    return false;
  // Rows count upwards: from row 5 to row 4 in another column is a diagonal step. A spawn point
  // takes nothing diagonally, as it has its own supply.
  const bool isDiagonal = start.SquareRow - end.SquareRow == 1 && start.SquareCol != end.SquareCol;
  return !(isDiagonal && IsSpawnPoint(end)) && !IsWalled(start, end);
}

// Doesn't check whether the item itself can move, so call it only for one that can. GetDownPos
// ignores portals; the way through a portal is found from its exit, by GetUpPos.
std::optional<Match3BoardGravityPath> PathFinder::FindPathForMovable(SquarePos position) {
  SquarePos end = position;
  while (IsFallableSquare(end, GetDownPos(end))) end = GetDownPos(end);
  if (end != position) return Match3BoardGravityPath{position, end};
  return FindBasicEmpty(position) ? std::nullopt : FindSidePath(position);
}

std::optional<Match3BoardGravityPath> PathFinder::FindSidePath(SquarePos position) {
  const auto [tries, isFirst] = m_sideIndexesDict.try_emplace(position);
  // The random start keeps squares from all leaning to the same side. With a start of 1, the right
  // side is tried first, then the left on the next call. The count also rises when neither side is
  // open.
  if (isFirst) tries->second = Random::Range(0, 2);
  SquarePos sides[] = {GetBottomLeftPos(position), GetBottomRightPos(position)};
  if (tries->second++ % 2 == 1) std::swap(sides[0], sides[1]);
  for (const SquarePos side : sides) {
    if (IsFallableSquare(position, side) && IsSideFallExist(side)) return Match3BoardGravityPath{position, side, true};
  }
  return std::nullopt;
}

bool PathFinder::FindBasicEmpty(SquarePos position) {
  const MyBoardItemSquareModel* square = PlayableAt(position);
  for (int step = 0; square && step < kMaxSteps; ++step) {
    const MyBoardItemSquareModel* const below = PlayableAt(GetDownPos(square->pos));
    if (!below || (!below->IsEmpty() && !below->CanMoveItem()) || Walls::AnyBetween(below->pos, square->pos)) break;
    if (square->IsEmpty()) return true;
    square = below;
  }
  return false;
}

// The first square upwards that isn't empty decides. With two empty squares below a fixed item the
// answer is false, which opens them to slides from the side.
bool PathFinder::FindBasicMovable(SquarePos position) {
  for (int step = 0; step < kMaxSteps; ++step) {
    const MyBoardItemSquareModel* const square = PlayableAt(position);
    if (!square) return false;
    if (!square->IsEmpty()) return square->CanMoveItem();
    if (IsSpawnPoint(position)) {
      if (!IsPortalExit(position)) return square->isSpawnZone;
      position = GetUpPos(position);
      continue;
    }
    if (Walls::AnyBetween(position + SquarePos::Up, position)) return false;
    position = position + SquarePos::Up;
  }
  return false;
}

bool PathFinder::IsSideFallExist(SquarePos position) {
  const MyBoardItemSquareModel* const square = PlayableAt(position);
  return square && square->IsEmpty() && !FindBasicMovable(position);
}

// An empty source is no dead end: a spawner there can deliver at once, and otherwise the search
// goes on above it. An item that can't move closes its branch.
PathFinder::CheckResult PathFinder::FindNode(SquarePos start, SquarePos end) {
  if (!IsFallableSquare(start, end)) return CheckResult::NotFound;
  const MyBoardItemSquareModel& source = *start.squareItemModel();
  if (!source.IsEmpty()) return source.CanMoveItem() ? CheckResult::Found : CheckResult::NotFound;
  return IsSpawnPoint(start) && !IsPortalExit(start) ? CheckResult::Found : CheckResult::Continue;
}

std::optional<SquarePos> PathFinder::FindPathForEmptySquare(SquarePos position) {
  emptyFindStack.clear();
  PushSourcesOf(position);
  for (int step = 0; step < kMaxSteps && !emptyFindStack.empty(); ++step) {
    // Copied, not referenced, because the entry is popped and PushSourcesOf may then reallocate
    // the stack.
    const auto [start, end] = emptyFindStack.back();
    emptyFindStack.pop_back();
    const CheckResult result = FindNode(start, end);
    if (result == CheckResult::Found) return start;
    if (result == CheckResult::Continue) PushSourcesOf(start);
  }
  return std::nullopt;
}

void PathFinder::PushSourcesOf(SquarePos position) {
  SquarePos sides[] = {GetTopLeftPos(position), GetTopRightPos(position)};
  if (Random::Chance(0.5f)) std::swap(sides[0], sides[1]);
  // The last one pushed is taken first, so the square above is explored before both diagonals.
  for (const SquarePos source : {sides[0], sides[1], GetUpPos(position)}) emptyFindStack.push_back({source, position});
}
