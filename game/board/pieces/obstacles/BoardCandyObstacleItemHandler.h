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

// Creates the obstacles of a level and applies hits to them. Their models are in the containers of the squares. The
// object of each container knows the objects of its obstacles.
class BoardCandyObstacleItemHandler final : public BoardManager<BoardCandyObstacleItemHandler>, public I_ObstacleMaker {
 public:
  using TemplatePtr = std::shared_ptr<const Template>;

  static void Describe(Description<BoardCandyObstacleItemHandler>& type);
  // Returns the goal for which an obstacle counts if it is removed in this layer, or None. Most obstacles count only in
  // their last layer.
  static Match3TargetItemEnum GetTargetTypeForObstacleItem(ObstacleItemType type);
  // True for the falling kinds that grow out of a generator (ObstacleFamilies::GrowsFromGenerator).
  static bool IsGeneratorType(ObstacleItemType type);
  static bool IsPinkJelly(ObstacleItemType type);
  static bool IsRibbon(ObstacleItemType type);
  static bool IsSimpleBox(ObstacleItemType type);
  // These two return the top obstacle, or null.
  static ObstacleModelPtr GetPriorObstacleItem(const MyBoardItemSquareModel& squareItemModel);
  static ObstacleModelPtr GetPriorObstacleItem(SquarePos position);
  // Returns the object of this obstacle on the square, or null.
  static BoardCandyObstacleItemController* GetObstacleController(SquarePos position, const ObstacleModelPtr& model);
  // Called by the board's input when the player touches the square. Lets the top obstacle react. Returns false if the
  // touch must not select or swap the square.
  static bool Tap(SquarePos position);

  void InitLevel(CandyLevelModelData& levelModelData) override;
  void Clear() override;

  // Adds the model of an obstacle to the square. Adds nothing for types that do not belong into a container, such as
  // ropes.
  void CreateObstacleItemModel(MyBoardItemSquareModel& square, ObstacleItemType obstacleItemType) override;
  // Creates the container's object, and those of all its obstacles that have none yet.
  void CreateObstacleObjectsFromModel(SquarePos position);
  // Creates the object of one obstacle. The container's object must exist already. Without `borderCheck` the outlines
  // of jellies are not updated.
  void CreateObstacleObjectFromModel(SquarePos position, const ObstacleModelPtr& obstacleItemModel, bool borderCheck);
  // Adds an obstacle with its model and its object.
  void CreateObstacleItem(SquarePos position, ObstacleItemType obstacleItemType);
  TemplatePtr GetObstacleItemTemplate(ObstacleItemType obstacleItemType, const MyBoardItemSquareModel& square) const;

  // Applies a hit to the top obstacle. Don't call this directly: use TriggeringCandyHelpers to hit a square.
  TriggeredCandyResultEnum DecreaseObstacleDurability(SquarePos position, TriggeredSourceType source, int sourceId,
                                                      DropItemType sourceItemType);
  // Replaces the first obstacle whose next layer is of the new model's type. The caller must also pass the new model to
  // the obstacle's object.
  void ReplaceObstacleItem(SquarePos position, const ObstacleModelPtr& newObstacleItemModel);
  // Removes the top obstacle with all its layers.
  void RemoveObstacle(SquarePos position);
  // A conveyor belt calls this for each of its squares, after all of them have their new content. Tells the obstacles
  // where they are now, and updates the outlines of jellies.
  void OnCarriedTo(SquarePos position);

  Ref<GameObject> staticObstaclesRoot;
  Ref<PinkJellyController> PinkJellysController;
  Ref<YellowJellyBordersController> yellowJellyBordersController;
  Ref<::RibbonBorderController> RibbonBorderController;
  // The keys are the names in ObstacleFamilies.cpp.
  std::map<std::string, TemplatePtr, std::less<>> templates;

 private:
  void RemoveLayer(SquarePos position, const ObstacleModelPtr& model);
  void RemoveUnseen(MyBoardItemSquareModel& square, const ObstacleModelPtr& model);
  void UpdateBorders(SquarePos position, ObstacleItemType type, bool ofJellies);
};
