#pragma once

#include <vector>

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/level/BoardManager.h"

class MyBoardItemSquareModel;

// The move counter, and how many of each kind there are and may be.
class Match3LimitsDataManager final : public BoardManager<Match3LimitsDataManager> {
 public:
  bool CanMoveItem() const { return true; }
  void TriggerMove() {}

  void AddToCounter(const MyBoardItemSquareModel& /*square*/, DropItemType /*type*/) {}
  void AddToCounter(const MyBoardItemSquareModel& /*square*/, ObstacleItemType /*type*/) {}
  void DeleteFromCounter(DropItemType /*type*/) {}
  void DeleteFromCounter(ObstacleItemType /*type*/) {}
  void DeleteFromLevelCounter(DropItemType /*type*/) {}
  void DeleteFromLevelCounter(ObstacleItemType /*type*/) {}
  bool CheckBoardLimit(DropItemType /*type*/) const { return true; }
  bool CheckBoardLimit(ObstacleItemType /*type*/) const { return true; }
  bool CheckLevelLimit(DropItemType /*type*/) const { return true; }
  bool CheckLevelLimit(ObstacleItemType /*type*/) const { return true; }
  DropItemType GetImmediateDropType() const { return DropItemType::None; }
  ObstacleItemType GetImmediateObstacleType() const { return ObstacleItemType::None; }
  std::vector<DropItemType> GetAllLimitDropType() const { return {}; }
  std::vector<ObstacleItemType> GetAllLimitObstacleItemType() const { return {}; }
};
