#pragma once

#include <map>
#include <memory>

#include "game/board/blocks/ropes/RopeCheckers.h"
#include "game/board/blocks/ropes/WallTable.h"
#include "game/board/core/level/BoardRoles.h"

class RopeConnectorsHandler;
class RopeItemController;
class Template;

// Manages the ropes, which are walls between squares. Nothing can break them. They block nothing until
// InjectRopeChecker has been called.
class MyRopeManager final : public BoardManager<MyRopeManager>, public I_Ropes {
 public:
  using RopePtr = std::shared_ptr<RopeItemModel>;

  static void Describe(Description<MyRopeManager>& type);

  // Returns null if there already is a rope on this side of the square.
  RopePtr CreateRopeModel(SquarePos position, ObstacleItemType type) override;
  void InjectRopeChecker() override;
  void InitLevel(CandyLevelModelData& level) override;
  void CreateRopeObjectFromModel(const RopePtr& model);
  // Creates a rope with its object while the level is running.
  void CreateRope(SquarePos position, ObstacleItemType type);
  void Clear() override;

  // Whether ropes block the way between two neighbouring squares. The squares may also be diagonal neighbours.
  bool IsRopeBlockingBetween(SquarePos primary, SquarePos secondary) const {
    return RopeBlockChecker->CheckIsRopeBlockingBetweenItem(primary, secondary);
  }

  Ref<GameObject> RopeTransformRoot;
  std::shared_ptr<const Template> RopeTemplate;
  Ref<RopeConnectorsHandler> RopeConnectorsController;

 private:
  WallTable RopeModels;
  std::map<RopePtr, Ref<RopeItemController>> RopeControllers;
  std::unique_ptr<I_RopeBlockChecker> RopeBlockChecker = std::make_unique<CheckNullRopeBlock>();
};
