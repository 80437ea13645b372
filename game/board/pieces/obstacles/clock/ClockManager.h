#pragma once

#include <span>
#include <vector>

#include "game/board/core/level/BoardManager.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemModel.h"
#include "game/board/pieces/obstacles/clock/ClockDirection2.h"

class Signals;
struct OnActiveBoardChangeSignal;

// Can tell the clocks about a move, and note the sides from which they were hit. But the game never calls this. So the
// hands do not turn during a level, and only the mallet damages a clock.
class ClockManager final : public BoardManager<ClockManager> {
 public:
  static void Describe(Description<ClockManager>& type);
  static bool IsHavingClockObstacle(std::span<const ObstacleModelPtr> obstacles);

  void RegisterMove() override;
  void Clear() override { ActiveBoard = -1; }

  // Notes this side, unless it is noted already. Does nothing if no clock of the active area is on the square.
  void ImpectedPositions(ClockDirection2 Direction, SquarePos Pos);
  // Returns the sides that were noted, or null if there are none.
  const std::vector<ClockDirection2>* IsImpectedNeighbours() const;
  void RemoveElementFromImpected(ClockDirection2 direction) { std::erase(ImpectedPositon, direction); }
  void ClearImprected() { ImpectedPositon.clear(); }

  void OnStart() override;
  void OnActiveBoardChange(const OnActiveBoardChangeSignal& signal);

  // The area whose clocks are told about moves. -1 means all areas.
  int ActiveBoard = -1;

 private:
  Ref<Signals> _signalBus;
  std::vector<ClockDirection2> ImpectedPositon;
};
