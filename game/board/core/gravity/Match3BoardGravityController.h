#pragma once

#include <span>
#include <unordered_set>

#include "engine/objects/Lock.h"
#include "game/board/core/gravity/Match3BoardGravityPathFinderScript.h"
#include "game/board/core/level/BoardManager.h"

// Refills the board. Nothing falls by itself: whoever empties or unlocks a square asks for gravity there, and from
// then on each fall asks for the next. The model moves when a fall starts; its landing square stays locked until it
// ends, and is tested for a match 0.4 s later. Before the board rests, every square that was locked is asked once more.
class Match3BoardGravityController final : public BoardManager<Match3BoardGravityController> {
 public:
  // In the animation keys of falls, which end only with the test for a match.
  static constexpr std::string_view kFall = "Fall ";

  void Initilized() { Clear(); }
  void InitLevel(CandyLevelModelData& /*level*/) override { Initilized(); }
  void Clear() override;
  void OnLateUpdate() override;

  // Catches up on the whole board, unless somebody still holds gravity off.
  void ActivateGravity();
  Lock DeActiveGravity(Owner owner) { return holds.Take("Gravity", owner); }
  bool deActivateGravity() const { return !holds.IsFree(); }

  // The last lock of a square has gone. Whatever it kept from falling or matching does so before the board rests.
  void OnSquareFreed(SquarePos position);
  bool HasFreedSquares() const { return !freedSquares.empty(); }

  // Whether it has started something.
  bool FindSquareGravity(SquarePos position);
  void FindSquareGravities(std::span<const SquarePos> positions);
  // Whether an item or a spawner will fill the square from above.
  bool FindTopSquare(SquarePos position) const;
  // A cup, penguin or teddy that lies uncovered on an exit leaves the board.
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
  // The containers that could not come to rest before their match check: their square was locked, or gravity off.
  std::unordered_set<int> owedMatchChecks;
};
