#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/time/Routine.h"
#include "game/board/core/level/BoardManager.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class Template;

// After every move that destroys no yellow jelly, lets the jelly spread to one more square.
class YellowJellyManager final : public BoardManager<YellowJellyManager> {
 public:
  static void Describe(Description<YellowJellyManager>& type);

  void InitLevel(CandyLevelModelData& /*levelModel*/) override { neigborLookUpPositions = SquarePos::FourNeighbours; }
  // Plans to spread the jelly when the board is idle. If the jelly still has to spread for the last move, does that
  // now.
  void RegisterMove() override;
  // Cancels the planned spread.
  void PreventAction() { action.Stop(); }
  void Clear() override;

  // Spreads the jelly to one square, if there is room.
  void Act();
  bool IsAvailable(SquarePos from, SquarePos position) const;
  // Puts jelly on the square `to`. The piece that lies there disappears and counts for no goal. The goal for yellow
  // jelly grows by one.
  void CreateYellowJelly(SquarePos from, SquarePos to);

  std::shared_ptr<const Template> yellowJellyActionExpTemplate;

 private:
  Routine ActionRoutine();
  bool CanSpread() const;

  Running action;
  std::vector<SquarePos> yellowJellyPositions;
  std::array<SquarePos, 4> neigborLookUpPositions = SquarePos::FourNeighbours;
};
