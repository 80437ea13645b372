#pragma once

#include <memory>
#include <span>

#include "engine/objects/Ref.h"
#include "game/board/core/kinds/SquareEnum.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"
#include "game/board/pieces/DropCandyItemContainerModel.h"

class CandySpawnPatternModel;

// One cell of the level's grid. It lives as long as the level's model; only its container changes during play.
class MyBoardItemSquareModel : public Tracked {
 public:
  MyBoardItemSquareModel(SquareEnum type, SquarePos pos) : type(type), pos(pos) {}
  MyBoardItemSquareModel(const MyBoardItemSquareModel&) = delete;
  MyBoardItemSquareModel& operator=(const MyBoardItemSquareModel&) = delete;

  bool IsPlayable() const { return type == SquareEnum::Base; }
  bool IsEmpty() const { return !container; }
  bool HasDropItem() const { return container && container->HasDropItem(); }
  bool HasObstacleItem() const { return container && container->HasObstacleItem(); }
  // The piece and the top obstacle, or none.
  DropCandyItemModel* DropItem() const { return container ? container->dropItemModel.get() : nullptr; }
  BoardCandyObstacleItemModel* PriorObstacle() const { return container ? container->priorObstacle.get() : nullptr; }
  // Nothing is on its way through it.
  bool IsStable() const { return !IsPlayable() || !container || container->stable; }

  // Whether gravity may move what lies here; a conveyor; the player.
  bool CanMoveItem() const;
  bool CanMoveItemTransporterObstacleItem() const;
  bool IsSwapableItem() const;
  bool HasRedBugOnCandy() const;
  // Exact types: layers are not folded to their family.
  bool HasAnyObstacleItemType(std::span<const ObstacleItemType> obstacleTypeList) const;
  std::string ToString() const { return pos.ToString(); }

  const SquareEnum type;
  const SquarePos pos;
  std::shared_ptr<DropCandyItemContainerModel> container;
  bool isSpawnZone = false;
  bool isExitZone = false;
  bool disableShuffle = false;
  bool disableYellowJellySpread = false;
  bool disableCreamMachine = false;
  bool disableLadybug = false;
  bool isBalloonSpawnPoint = false;
  bool isHighMissilePriority = false;
  int rotationValue = 0;
  std::shared_ptr<CandySpawnPatternModel> spawnPatternType;
};
