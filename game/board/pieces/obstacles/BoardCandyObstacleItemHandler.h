#pragma once

#include <map>
#include <memory>
#include <string>

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemModel.h"

class BoardCandyObstacleItemController;
class PinkJellyController;
class RibbonBorderController;
class Template;
class YellowJellyBordersController;
enum class Match3TargetItemEnum;

// Puts obstacles on squares, and answers the hits on them. The models lie in the squares' containers, whose objects
// know the obstacles' objects.
class BoardCandyObstacleItemHandler final : public BoardManager<BoardCandyObstacleItemHandler>, public I_ObstacleMaker {
 public:
  using TemplatePtr = std::shared_ptr<const Template>;

  static void Describe(Description<BoardCandyObstacleItemHandler>& type);
  // The goal that the removal of this layer counts for.
  static Match3TargetItemEnum GetTargetTypeForObstacleItem(ObstacleItemType type);
  // The falling kinds that a spawner may bring.
  static bool IsGeneratorType(ObstacleItemType type);
  static bool IsPinkJelly(ObstacleItemType type);
  static bool IsRibbon(ObstacleItemType type);
  static bool IsSimpleBox(ObstacleItemType type);
  // The top obstacle, or none.
  static ObstacleModelPtr GetPriorObstacleItem(const MyBoardItemSquareModel& squareItemModel);
  static ObstacleModelPtr GetPriorObstacleItem(SquarePos position);
  // The object of that obstacle of the square, or none.
  static BoardCandyObstacleItemController* GetObstacleController(SquarePos position, const ObstacleModelPtr& model);
  // For the board's input: the top obstacle, if there is one, answers the finger. False when the tap ends there.
  static bool Tap(SquarePos position);

  void InitLevel(CandyLevelModelData& levelModelData) override;
  void Clear() override;

  // A type that is no obstacle of a square adds nothing.
  void CreateObstacleItemModel(MyBoardItemSquareModel& square, ObstacleItemType obstacleItemType) override;
  // For all models of the square that have no object yet, and for its container.
  void CreateObstacleObjectsFromModel(SquarePos position);
  // The container must have its object. Without `borderCheck` the outlines of jellies stay as they are.
  void CreateObstacleObjectFromModel(SquarePos position, const ObstacleModelPtr& obstacleItemModel, bool borderCheck);
  // Model and object.
  void CreateObstacleItem(SquarePos position, ObstacleItemType obstacleItemType);
  TemplatePtr GetObstacleItemTemplate(ObstacleItemType obstacleItemType, const MyBoardItemSquareModel& square) const;

  // For the hit dispatcher.
  TriggeredCandyResultEnum DecreaseObstacleDurability(SquarePos position, TriggeredSourceType source, int sourceId,
                                                      DropItemType sourceItemType);
  // In place of the first model that decreases to this one's type. The object is the caller's to bind.
  void ReplaceObstacleItem(SquarePos position, const ObstacleModelPtr& newObstacleItemModel);
  // The top one, with all its layers.
  void RemoveObstacle(SquarePos position);
  // For a conveyor, once all its squares have their new content: the obstacles there learn their place, and a jelly's
  // outline follows.
  void OnCarriedTo(SquarePos position);

  Ref<GameObject> staticObstaclesRoot;
  Ref<PinkJellyController> PinkJellysController;
  Ref<YellowJellyBordersController> yellowJellyBordersController;
  Ref<::RibbonBorderController> RibbonBorderController;
  // By the names that ObstacleFamilies has for them.
  std::map<std::string, TemplatePtr, std::less<>> templates;

 private:
  void RemoveLayer(SquarePos position, const ObstacleModelPtr& model);
  void RemoveUnseen(MyBoardItemSquareModel& square, const ObstacleModelPtr& model);
  void UpdateBorders(SquarePos position, ObstacleItemType type, bool ofJellies);
};
