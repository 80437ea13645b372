#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/time/Routine.h"
#include "game/board/core/level/BoardManager.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class Template;

// Lets the yellow jelly swallow one free neighbour after every move that destroys none of it.
class YellowJellyManager final : public BoardManager<YellowJellyManager> {
 public:
  static void Describe(Description<YellowJellyManager>& type);

  void InitLevel(CandyLevelModelData& /*levelModel*/) override { neigborLookUpPositions = SquarePos::FourNeighbours; }
  // The spread waits for a quiet board; one that still waits from the move before is made now.
  void RegisterMove() override;
  // Calls off the spread that waits.
  void PreventAction() { action.Stop(); }
  void Clear() override;

  // One spread, if there is room for it.
  void Act();
  bool IsAvailable(SquarePos from, SquarePos position) const;
  // The piece that lies there counts for no goal, and the jelly's goal grows by one.
  void CreateYellowJelly(SquarePos from, SquarePos to);

  std::shared_ptr<const Template> yellowJellyActionExpTemplate;

 private:
  Routine ActionRoutine();
  bool CanSpread() const;

  Running action;
  std::vector<SquarePos> yellowJellyPositions;
  std::array<SquarePos, 4> neigborLookUpPositions = SquarePos::FourNeighbours;
};
