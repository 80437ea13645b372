#pragma once

#include <span>
#include <unordered_set>

#include "game/board/core/gravity/Match3BoardGravityPathFinderScript.h"
#include "game/board/core/level/BoardManager.h"

// Refills the board. Nothing falls by itself: whoever empties or unlocks a square asks for gravity there, and from
// then on each fall asks for the next. The model moves when a fall starts; its landing square stays locked until it
// ends, and is tested for a match 0.4 s later.
class Match3BoardGravityController final : public BoardManager<Match3BoardGravityController> {
 public:
  void Initilized() { deActivateGravity = false; }
  void InitLevel(CandyLevelModelData& /*level*/) override { Initilized(); }
  void Clear() override { owedMatchChecks.clear(); }

  // Catches up on the whole board.
  void ActivateGravity();
  void DeActiveGravity() { deActivateGravity = true; }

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

  bool deActivateGravity = false;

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
  // The containers that could not come to rest before their match check: their square was locked, or gravity off.
  std::unordered_set<int> owedMatchChecks;
};
