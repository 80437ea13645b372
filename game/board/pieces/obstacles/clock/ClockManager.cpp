/*
 * Passes moves to the clocks of one area and keeps a list of the sides on which clocks were hit.
 * The area follows the signal for a change of the active board. Until such a signal arrives it is
 * -1, the same value as kEveryArea, so no clock is left out.
 */
#include "game/board/pieces/obstacles/clock/ClockManager.h"

#include <algorithm>

#include "engine/inject/Signals.h"
#include "game/board/core/kinds/KindRange.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/obstacles/PerMoveObstacleController.h"

REGISTER(ClockManager);

void ClockManager::Describe(Description<ClockManager>& type) { type.Inject(&ClockManager::_signalBus); }

bool ClockManager::IsHavingClockObstacle(std::span<const ObstacleModelPtr> obstacles) {
  return std::ranges::any_of(obstacles, [](const ObstacleModelPtr& obstacle) {
    return IsBetween(obstacle->type, ObstacleItemType::Clock1, ObstacleItemType::Clock3);
  });
}

void ClockManager::RegisterMove() {
  PerMoveObstacleController::RegisterMoveOnAll(ObstacleItemType::Clock1, ObstacleItemType::Clock3, ActiveBoard);
}

void ClockManager::ImpectedPositions(ClockDirection2 Direction, SquarePos Pos) {
  // The position is validated first because the next line reads the square's model directly. A
  // side that is already in the list is not added again.
  if (std::ranges::count(ImpectedPositon, Direction) > 0 || !MyBoardManager::Instance->ValidatePosition(Pos)) return;
  const ContainerModelPtr& container = Pos.squareItemModel()->container;
  if (container && IsHavingClockObstacle(container->obstaclesItemModel)) ImpectedPositon.push_back(Direction);
}

const std::vector<ClockDirection2>* ClockManager::IsImpectedNeighbours() const {
  // The pointer leads to the manager's own list and not to a copy, so later additions and removals
  // show through it.
  return ImpectedPositon.empty() ? nullptr : &ImpectedPositon;
}

void ClockManager::OnStart() { _signalBus->Subscribe(this, &ClockManager::OnActiveBoardChange); }

void ClockManager::OnActiveBoardChange(const OnActiveBoardChangeSignal& signal) { ActiveBoard = signal.NewBoardIndex; }
