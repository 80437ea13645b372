/*
 * Lets items fall, refills empty squares and decides when a piece is at rest. A search starts from
 * a square: an item looks for a way down, and an empty square looks for the item or spawner that
 * can fill it. FallDown moves the item in the model at once and animates it afterwards. Its
 * callbacks then search again from the square that was left and from the square that was reached,
 * so one fall sets off the next. An item that finds no way becomes stable, and only then is it
 * checked for matches or for leaving through an exit. Locks on squares keep other searches away in
 * the meantime.
 */
#include "game/board/core/gravity/Match3BoardGravityController.h"

#include <algorithm>
#include <utility>

#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/matching/Match3BoardTemplatesManager.h"
#include "game/board/core/sound/CandyAudioPoolManager.h"
#include "game/board/core/spawning/MyMatch3ItemSpawnController.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"

REGISTER(Match3BoardGravityController);

namespace {

using Gravity = Match3BoardGravityController;
using PathFinder = Match3BoardGravityPathFinderScript;

MyBoardManager& Board() { return *MyBoardManager::Instance; }

MyMatch3ItemSpawnController& Spawners() { return *MyMatch3ItemSpawnController::Instance; }

DropCandyItemContainerHandler* HandlerAt(SquarePos position) {
  return DropCandyItemContainerController::Instance->GetContainerController(position);
}

// Sorts by row first and then by column. Higher rows are further up, so ascending order starts at
// the bottom.
std::pair<int, int> RowAndColumn(SquarePos position) { return {position.SquareRow, position.SquareCol}; }

}  // namespace

void Gravity::Clear() {
  holds.Clear();
  owedMatchChecks.clear();
  freedSquares.clear();
}

void Gravity::OnSquareFreed(SquarePos position) {
  // A square may be freed several times before the next update, but is searched once.
  if (std::ranges::count(freedSquares, position) == 0) freedSquares.push_back(position);
}

void Gravity::OnLateUpdate() {
  // While an animation plays, the squares stay in the list and wait for a later frame.
  if (freedSquares.empty() || !MyBoardManager::Instance || BoardAnimationTrackMaster::Instance->IsAnyPlaying()) return;
  // The list is emptied before the loop, because the calls below may free more squares. Those go
  // into the new list and are handled in a later update.
  std::vector<SquarePos> squares = std::exchange(freedSquares, {});
  if (!Board().currentLevel || !Board().Match3Roots->IsActive()) return;
  std::ranges::sort(squares, {}, RowAndColumn);
  for (const SquarePos position : squares) {
    // A match is only looked for where nothing began to move.
    if (!FindSquareGravity(position)) Match3BoardTemplatesManager::Instance->CheckLocalMatch(position);
  }
}

void Gravity::ActivateGravity() {
  if (!Board().currentLevel) return;
  std::vector<SquarePos> all;
  for (const MyBoardItemSquareModel& square : *Board().GetAllSquares()) {
    if (square.IsPlayable()) all.push_back(square.pos);
  }
  // The whole board goes in as one batch, so that the bottom-up order holds across all columns.
  FindSquareGravities(all);
}

// Returns true if something was set in motion. Locked squares are refused, so callbacks must
// unlock a square before they search from it.
bool Gravity::FindSquareGravity(SquarePos position) {
  MyBoardItemSquareModel* const square = position.squareItemModel();
  if (deActivateGravity() || !square || Board().IsLocked(position)) return false;
  // After a win the board is hidden, but some pieces still move. Anything that is created on a hidden board would be
  // incomplete.
  if (!Board().Match3Roots->IsActive()) return false;
  return square->IsEmpty() ? FindEmptyGravity(position) : FindMovableGravity(*square);
}

bool Gravity::FindMovableGravity(MyBoardItemSquareModel& square) {
  if (Board().IsLocked(square.pos) || !square.CanMoveItem()) return false;
  if (const auto path = gravityPathFinder.FindPathForMovable(square.pos)) {
    FallDown(*path);
    return true;
  }
  // A portal is tried only when the item can't fall.
  if (Spawners().IsMatch3PortalInPoint(square.pos) && Spawners().Activate_Portal(square.pos)) return true;
  // The item was already at rest. But it may have lost an obstacle that kept it from leaving the board through its
  // exit.
  if (square.container->stable) FindExitPoint(square.pos);
  SetStable(square);
  return false;
}

bool Gravity::FindEmptyGravity(SquarePos position) {
  // Without a path the empty square is its own source. It can then only be filled if it is a spawn
  // point.
  MyBoardItemSquareModel& source =
      *gravityPathFinder.FindPathForEmptySquare(position).value_or(position).squareItemModel();
  // The path led to an item, so that item is asked to move. It may choose another way than into
  // this square.
  if (!source.IsEmpty()) return FindMovableGravity(source);
  if (!Spawners().IsPositionIsSpawnPoint(source.pos)) return false;
  Spawners().SpawnerAddRemovePos(source.pos);
  return true;
}

void Gravity::FindSquareGravities(std::span<const SquarePos> positions) {
  if (deActivateGravity()) return;
  std::vector<SquarePos> movables, spawnPoints, empties;
  for (const SquarePos position : positions) {
    const MyBoardItemSquareModel* const square = position.squareItemModel();
    if (!square) continue;
    // Empty spawn points are kept apart, because they are served directly and then mark their
    // column for FillFromAbove.
    if (square->IsEmpty()) (Spawners().IsPositionIsSpawnPoint(position) ? spawnPoints : empties).push_back(position);
    if (square->CanMoveItem()) movables.push_back(position);
  }
  // Lower items go first and make room. If the item in row 2 leaves, the one in row 3 can follow
  // in the same pass.
  std::ranges::sort(movables, {}, RowAndColumn);
  for (const SquarePos position : movables) FindSquareGravity(position);
  std::unordered_map<int, int> markerRows;
  for (const SquarePos position : spawnPoints) {
    Spawners().SpawnerAddRemovePos(position);
    // Keeps the first marker if a column has several spawn points.
    markerRows.try_emplace(position.SquareCol, position.SquareRow);
  }
  FillFromAbove(std::move(empties), std::move(markerRows));
}

// Fills the empty squares, from the top row down. `markerRows` has one row for each column: the lowest square that is
// known to be filled soon. The empty square right below it needs no call, because the item that fills the marked square
// falls on into it.
void Gravity::FillFromAbove(std::vector<SquarePos> empties, std::unordered_map<int, int> markerRows) {
  std::ranges::sort(empties, std::greater(), RowAndColumn);
  for (const SquarePos empty : empties) {
    const auto marker = markerRows.find(empty.SquareCol);
    // A column without a marker gets the largest depth. It is then never taken as served, and gets
    // a marker only when a search succeeds.
    const int depth = marker == markerRows.end() ? std::numeric_limits<int>::max() : marker->second - empty.SquareRow;
    // Example: a spawn point in row 8, with rows 7, 6 and 4 empty below it. Row 7 has depth 1 and
    // is skipped if the item above can fall into it, and the marker moves to 7. Row 6 is skipped
    // in the same way. Row 4 then has depth 2, so it needs its own search.
    const bool isServed = depth == 1 && PathFinder::IsFallableSquare(empty, empty + SquarePos::Up);
    const bool hasStarted = !isServed && FindSquareGravity(empty);
    if (hasStarted || depth <= 1) markerRows[empty.SquareCol] = empty.SquareRow;
  }
}

void Gravity::FallDown(const Match3BoardGravityPath& path) {
  DropCandyItemContainerHandler* const handler = HandlerAt(path.start);
  // An object that is still moving keeps its current animation. Its landing starts a new search.
  if (!handler || handler->isMoving) return;
  MyBoardItemSquareModel& from = *path.start.squareItemModel();
  // Read now, because the container leaves this square below, but the match check after the flight
  // needs the number.
  const int guid = from.container->guid;
  const std::string label = Concat(path.start, path.end);
  // The target is reserved before the item arrives. The same label must be used to unlock it.
  Board().LockSquare(path.end, label, handler);
  // Has to come before the exchange below, because it reaches the item through the start square.
  SetUnstable(from);
  // A check owed from an earlier stop is void now that the item moves on. The new landing decides
  // again.
  owedMatchChecks.erase(guid);
  // Shared, so that the hold lives on in the callback until the match check has run.
  const auto key =
      std::make_shared<Lock>(BoardAnimationTrackMaster::Instance->Hold(handler->Object(), Concat(kFall, label)));
  // From here on the model shows the start as empty and the target as taken, although the object
  // is still on its way.
  path.end.squareItemModel()->container = std::exchange(from.container, nullptr);

  const auto landed = [this, end = path.end, label] {
    Board().UnlockSquare(end, label);
    OnLanded(end);
  };
  const auto matchCheck = [this, end = path.end, guid, key] {
    CheckLanding(end, guid);
    key->Release();
  };
  handler->AnimateTo(path, {this, [this, start = path.start] { OnSquareVacated(start); }}, {this, landed},
                     {this, matchCheck});
}

// The square is refilled along the normal path first. If that fails, its two neighbours are asked,
// in random order so that neither side is preferred.
void Gravity::OnSquareVacated(SquarePos position) {
  if (FindSquareGravity(position)) return;
  const SquarePos side = Random::Chance(0.5f) ? SquarePos::Right : SquarePos::Left;
  FindSquareGravity(position + side);
  FindSquareGravity(position - side);
}

void Gravity::OnLanded(SquarePos position) {
  // Either the item falls on, or this search makes it stable. CheckLanding relies on that state.
  FindSquareGravity(position);
  if (DropCandyItemContainerHandler* const resting = HandlerAt(position)) resting->lastCurveIndex = 0;
}

// A stable item is checked at once. If the same item is here but not at rest, its number is stored
// and SetStable makes up for the check. If another item has taken the square, nothing is owed.
void Gravity::CheckLanding(SquarePos position, int guid) {
  if (CheckIsStable(position)) {
    Match3BoardTemplatesManager::Instance->CheckLocalMatch(position);
  } else if (position.squareItemModel()->container->guid == guid) {
    owedMatchChecks.insert(guid);
  }
}

// Checks for a match in the next frame, when the neighbouring pieces have come to rest too.
void Gravity::CheckMatchSoon(SquarePos position) {
  const auto key = std::make_shared<Lock>(BoardAnimationTrackMaster::Instance->Hold(Concat("Rest ", position), this));
  Tween::After(this, 0, [position, key] {
    Match3BoardTemplatesManager::Instance->CheckLocalMatch(position);
    key->Release();
  }).SetScaled();
}

bool Gravity::FindTopSquare(SquarePos position) const { return PathFinder::FindBasicMovable(position); }

// A position without a square counts as stable, so callers need no check of their own.
bool Gravity::CheckIsStable(SquarePos position) const {
  return !position.squareItemModel() || position.squareItemModel()->IsStable();
}

void Gravity::SetStable(MyBoardItemSquareModel& square) {
  // Only the change from moving to resting does the work below, so repeated calls don't replay the
  // stop animation.
  if (square.IsEmpty() || square.container->stable) return;
  square.container->stable = true;
  // Erasing tells whether a check was owed and settles it in one step, so it runs once.
  if (owedMatchChecks.erase(square.container->guid) > 0) CheckMatchSoon(square.pos);
  // An item that leaves through the exit gets no stop animation.
  if (FindExitPoint(square.pos)) return;
  DropCandyItemContainerHandler* const handler = HandlerAt(square.pos);
  if (!handler) return;
  handler->SetModel(square.container);
  handler->AnimateFallStop();
}

void Gravity::SetStable(SquarePos position) {
  if (position.squareItemModel()) SetStable(*position.squareItemModel());
}

void Gravity::SetUnstable(MyBoardItemSquareModel& square) {
  if (square.container) square.container->stable = false;
}

void Gravity::SetUnstable(SquarePos position) {
  if (position.squareItemModel()) SetUnstable(*position.squareItemModel());
}

bool Gravity::FindExitPoint(SquarePos position) {
  const MyBoardItemSquareModel* const square = position.squareItemModel();
  // An obstacle on the square holds the item back, even in an exit zone.
  if (!square || !square->isExitZone || !square->HasDropItem() || square->HasObstacleItem()) return false;
  const DropItemType type = square->DropItem()->type;
  if (!DropCandyItemManager::LeavesAtExit(type)) return false;

  const std::string label = Concat(position, " ", EnumName(type));
  // Locked until the removal has finished, so no search can fill the square too early.
  Board().LockSquare(position, label, this);
  const auto refill = [this, position, label] {
    // The unlock must come first, or the search on the next line would be refused.
    Board().UnlockSquare(position, label);
    FindSquareGravity(position);
  };
  DropCandyItemManager::Instance->RemoveDropCandy(position, {this, refill}, nullptr, false);
  // The flight starts from the square's position and is left out when there is no goal manager.
  // The item leaves the board either way.
  if (const auto goals = Match3MyTargetItemManager::Instance) goals->CreateTween(position, type, 0);
  if (DropCandyItemManager::IsBlueCup(type)) CandyAudioPoolManager::Play(Match3BoardSoundEnums::BlueCupDestroyAudio);
  return true;
}
