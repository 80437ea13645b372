#pragma once

#include <map>
#include <memory>

#include "game/board/blocks/ropes/RopeCheckers.h"
#include "game/board/blocks/ropes/WallTable.h"
#include "game/board/core/level/BoardRoles.h"

class RopeConnectorsHandler;
class RopeItemController;
class Template;

// The walls between squares that nothing breaks. They block only once the checker has been injected.
class MyRopeManager final : public BoardManager<MyRopeManager>, public I_Ropes {
 public:
  using RopePtr = std::shared_ptr<RopeItemModel>;

  static void Describe(Description<MyRopeManager>& type);

  // None when that side has a rope already.
  RopePtr CreateRopeModel(SquarePos position, ObstacleItemType type) override;
  void InjectRopeChecker() override;
  void InitLevel(CandyLevelModelData& level) override;
  void CreateRopeObjectFromModel(const RopePtr& model);
  // Model and object.
  void CreateRope(SquarePos position, ObstacleItemType type);
  void Clear() override;

  // For squares side by side, and for diagonal neighbours.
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
