#pragma once

#include <span>
#include <unordered_set>

#include "engine/objects/Lock.h"
#include "game/board/core/gravity/Match3BoardGravityPathFinderScript.h"
#include "game/board/core/level/BoardManager.h"

// Lets items fall, and so refills the board. Nothing falls by itself: code that empties or unlocks a square must call
// FindSquareGravity for it. From then on, each fall starts the next one.
// The model changes when a fall starts. The landing square stays locked until the item arrives, and is checked for a
// match 0.4 s later. Before the board comes to rest, every square that was locked is checked once more for falls and
// matches.
class Match3BoardGravityController final : public BoardManager<Match3BoardGravityController> {
 public:
  // Part of the animation key of every fall. The key is held until the landing square has been checked for a match.
  static constexpr std::string_view kFall = "Fall ";

  void Initilized() { Clear(); }
  void InitLevel(CandyLevelModelData& /*level*/) override { Initilized(); }
  void Clear() override;
  void OnLateUpdate() override;

  // Call this after releasing a lock from DeActiveGravity. Lets everything fall that had to wait, unless another such
  // lock is still held.
  void ActivateGravity();
  Lock DeActiveGravity(Owner owner) { return holds.Take("Gravity", owner); }
  bool deActivateGravity() const { return !holds.IsFree(); }

  // Called when the last lock of a square has gone. Before the board comes to rest, the square is checked for falls and
  // matches that the lock has prevented.
  void OnSquareFreed(SquarePos position);
  bool HasFreedSquares() const { return !freedSquares.empty(); }

  // If the square holds an item, lets the item fall; if it is empty, fills it. Returns whether anything has started to
  // move.
  bool FindSquareGravity(SquarePos position);
  void FindSquareGravities(std::span<const SquarePos> positions);
  // Whether an item or a spawner above will fill the square.
  bool FindTopSquare(SquarePos position) const;
  // If a cup, penguin or teddy lies on an exit without an obstacle over it, removes it from the board and returns true.
  bool FindExitPoint(SquarePos position);

  bool CheckIsStable(SquarePos position) const;
  void SetStable(MyBoardItemSquareModel& square);
  void SetStable(SquarePos position);
  void SetUnstable(MyBoardItemSquareModel& square);
  void SetUnstable(SquarePos position);

 private:
  bool FindMovableGravity(MyBoardItemSquareModel& square);
  bool FindEmptyGravity(SquarePos position);
  void FillFromAbove(std::vector<SquarePos> empties, std::unordered_map<int, int> markerRows);
  void FallDown(const Match3BoardGravityPath& path);
  void OnSquareVacated(SquarePos position);
  void OnLanded(SquarePos position);
  void CheckLanding(SquarePos position, int guid);
  void CheckMatchSoon(SquarePos position);

  Match3BoardGravityPathFinderScript gravityPathFinder;
  LockSet holds{"gravity", LockSet::Counted};
  std::vector<SquarePos> freedSquares;
  // The ids of containers that were not at rest at the time of their match check, because their square was locked or
  // gravity was off. They are checked when they come to rest.
  std::unordered_set<int> owedMatchChecks;
};
