#pragma once

#include <span>
#include <vector>

#include "game/board/core/level/BoardManager.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemModel.h"
#include "game/board/pieces/obstacles/clock/ClockDirection2.h"

class Signals;
struct OnActiveBoardChangeSignal;

// Can hand a move to the clocks, and keeps the sides from which clocks were hit. Neither the move counter nor the hit
// rule asks it: in play the hands stand still and only the mallet hurts a clock.
class ClockManager final : public BoardManager<ClockManager> {
 public:
  static void Describe(Description<ClockManager>& type);
  static bool IsHavingClockObstacle(std::span<const ObstacleModelPtr> obstacles);

  void RegisterMove() override;
  void Clear() override { ActiveBoard = -1; }

  // Notes the side once, if a clock of the active area stands there.
  void ImpectedPositions(ClockDirection2 Direction, SquarePos Pos);
  // None while there are none.
  const std::vector<ClockDirection2>* IsImpectedNeighbours() const;
  void RemoveElementFromImpected(ClockDirection2 direction) { std::erase(ImpectedPositon, direction); }
  void ClearImprected() { ImpectedPositon.clear(); }

  void OnStart() override;
  void OnActiveBoardChange(const OnActiveBoardChangeSignal& signal);

  // -1 stands for every area.
  int ActiveBoard = -1;

 private:
  Ref<Signals> _signalBus;
  std::vector<ClockDirection2> ImpectedPositon;
};
