/*
 * Keeps the unbreakable ropes and answers whether they block a way. CreateRopeModel enters a rope
 * in the wall table, and CreateRopeObjectFromModel gives it an object; no method takes out a
 * single rope, so entries stay until Clear. The checker must be injected before objects are made,
 * because each new object makes the posts around it ask which ropes they join.
 */
#include "game/board/blocks/ropes/MyRopeManager.h"

#include "engine/objects/Template.h"
#include "game/board/blocks/ropes/RopeItemController.h"
#include "game/board/blocks/ropes/RopeObjects.h"
#include "game/board/core/level/CandyLevelModelData.h"

REGISTER(MyRopeManager);

namespace {

class RopeBlockerCheck final : public I_RopeBlockChecker {
 public:
  explicit RopeBlockerCheck(const WallTable& ropes) : RopeModels(ropes) {}

  bool CheckIsRopeBlockingBetweenItem(SquarePos a, SquarePos b) const override { return RopeModels.Blocks(a, b); }
  MyRopeManager::RopePtr GetRopeBetweenItemModel(SquarePos a, SquarePos b) const override {
    // The cast holds because only CreateRopeModel adds to this table, and it adds just this type.
    // A null result stays null.
    return std::static_pointer_cast<RopeItemModel>(RopeModels.Between(a, b));
  }

 private:
  const WallTable& RopeModels;
};

}  // namespace

void MyRopeManager::Describe(Description<MyRopeManager>& type) {
  type.Field("RopeTransformRoot", &MyRopeManager::RopeTransformRoot)
      .Field("RopeTemplate", &MyRopeManager::RopeTemplate)
      .Field("RopeConnectorsController", &MyRopeManager::RopeConnectorsController);
}

MyRopeManager::RopePtr MyRopeManager::CreateRopeModel(SquarePos position, ObstacleItemType type) {
  const RopePtr rope = RopeItemModelFactory::Create(type, position);
  return RopeModels.Add(rope) ? rope : nullptr;
}

void MyRopeManager::InjectRopeChecker() { RopeBlockChecker = std::make_unique<RopeBlockerCheck>(RopeModels); }

void MyRopeManager::InitLevel(CandyLevelModelData& level) {
  for (const RopePtr& rope : level.ropeItemModel) CreateRopeObjectFromModel(rope);
}

void MyRopeManager::CreateRopeObjectFromModel(const RopePtr& model) {
  RopeObjects::Show<RopeItemController>(model, RopeTemplate, RopeTransformRoot, RopeControllers,
                                        *RopeConnectorsController);
}

void MyRopeManager::CreateRope(SquarePos position, ObstacleItemType type) {
  if (const RopePtr rope = CreateRopeModel(position, type)) CreateRopeObjectFromModel(rope);
}

void MyRopeManager::Clear() {
  // Lookups go back to the null checker, so InjectRopeChecker is needed again before new ropes can
  // block.
  RopeBlockChecker = std::make_unique<CheckNullRopeBlock>();
  RopeObjects::Clear<RopeItemController>(*RopeTransformRoot, RopeModels, RopeControllers, *RopeConnectorsController);
}
