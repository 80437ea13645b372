#pragma once

#include <memory>
#include <span>

#include "engine/objects/Ref.h"
#include "game/board/core/kinds/SquareEnum.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"
#include "game/board/pieces/DropCandyItemContainerModel.h"

class CandySpawnPatternModel;

// One square of the level's grid. It lasts as long as the level's model. While the level is played, only its container
// changes.
class MyBoardItemSquareModel : public Tracked {
 public:
  MyBoardItemSquareModel(SquareEnum type, SquarePos pos) : type(type), pos(pos) {}
  MyBoardItemSquareModel(const MyBoardItemSquareModel&) = delete;
  MyBoardItemSquareModel& operator=(const MyBoardItemSquareModel&) = delete;

  bool IsPlayable() const { return type == SquareEnum::Base; }
  bool IsEmpty() const { return !container; }
  bool HasDropItem() const { return container && container->HasDropItem(); }
  bool HasObstacleItem() const { return container && container->HasObstacleItem(); }
  // These two return the square's piece and its top obstacle, or null.
  DropCandyItemModel* DropItem() const { return container ? container->dropItemModel.get() : nullptr; }
  BoardCandyObstacleItemModel* PriorObstacle() const { return container ? container->priorObstacle.get() : nullptr; }
  // False while the square's content is still falling or landing.
  bool IsStable() const { return !IsPlayable() || !container || container->stable; }

  // These three tell whether the square's content may be moved: by gravity, by a conveyor, and by the player.
  bool CanMoveItem() const;
  bool CanMoveItemTransporterObstacleItem() const;
  bool IsSwapableItem() const;
  bool HasRedBugOnCandy() const;
  // Compares exact types: a search for SimpleBox1 does not find a SimpleBox2.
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
