#include "game/board/blocks/ropes/MyRopeManager.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/board/blocks/ropes/RopeConnectors.h"
#include "game/board/blocks/ropes/RopeItemController.h"
#include "game/board/core/level/CandyLevelModelData.h"
#include "game/core/pool/GarbageBoy.h"

REGISTER(MyRopeManager);

namespace {

class RopeBlockerCheck final : public I_RopeBlockChecker {
 public:
  explicit RopeBlockerCheck(const WallTable& ropes) : RopeModels(ropes) {}

  bool CheckIsRopeBlockingBetweenItem(SquarePos a, SquarePos b) const override { return RopeModels.Blocks(a, b); }
  MyRopeManager::RopePtr GetRopeBetweenItemModel(SquarePos a, SquarePos b) const override {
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
  auto* const controller =
      GarbageBoy::SpawnThis(RopeTemplate, model->Middle(), 0, RopeTransformRoot)->Get<RopeItemController>();
  controller->SetModel(model);
  RopeControllers[model] = controller;
  RopeConnectorsController->UpdateConnectorsAt(model->primaryPosition);
  RopeConnectorsController->UpdateConnectorsAt(model->secondaryPosition);
}

void MyRopeManager::CreateRope(SquarePos position, ObstacleItemType type) {
  if (const RopePtr rope = CreateRopeModel(position, type)) CreateRopeObjectFromModel(rope);
}

void MyRopeManager::Clear() {
  for (const auto& [rope, controller] : RopeControllers) {
    if (controller) GarbageBoy::DespawnThis(&controller->Object());
  }
  RopeControllers.clear();
  RopeModels.Clear();
  RopeBlockChecker = std::make_unique<CheckNullRopeBlock>();
  RopeConnectorsController->Clear();
}
