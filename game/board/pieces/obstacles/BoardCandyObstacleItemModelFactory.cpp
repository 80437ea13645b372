#include "game/board/pieces/obstacles/BoardCandyObstacleItemModelFactory.h"

#include "engine/objects/Log.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/squares/MyBoardItemSquareModel.h"
#include "game/board/pieces/obstacles/ObstacleFamilies.h"

namespace {

using enum ObstacleFamilies::Trait;
using Model = BoardCandyObstacleItemModel;

constexpr std::pair<ObstacleFamilies::Trait, bool Model::*> kFields[] = {
    {StaysBehind, &Model::isStaticObstacle},
    {Movable, &Model::isMovableObstacle},
    {Swapable, &Model::isSwapableObstacle},
    {RidesBelts, &Model::ismovableOnTransporterObstacle},
    {AllowsSame, &Model::allowSame},
    {AllowsMultiColor, &Model::allowMultiColorBoosterSelection},
    {AllowsCarpet, &Model::allowBackCarpetSpread},
    {BlocksRocket, &Model::blockRocket},
    {HidesPiece, &Model::hideDrop},
    {HidesLolly, &Model::hideChocoKulfi},
    {HaltsWhenCovered, &Model::haltAnimWhenNotPrior},
    {HaltsPiece, &Model::haltDropAnim},
    {SortedFromBottom, &Model::enableCumulativeLayerOrderBL2TR},
    {SortedFromTop, &Model::enableCumulativeLayerOrderTL2BR},
};

}  // namespace

ObstacleModelPtr BoardCandyObstacleItemModelFactory::Create(ObstacleItemType obstacleItemType, SquarePos position) {
  const ObstacleLayer* const layer = ObstacleFamilies::LayerOf(obstacleItemType);
  if (!layer || layer->durability == 0) {
    Log::Error("Found null model for item type ", EnumName(obstacleItemType));
    return nullptr;
  }
  const ObstacleFamily& family = *ObstacleFamilies::Of(obstacleItemType);
  ObstacleModelPtr model = family.makeModel();
  model->type = layer->type;
  model->durability = layer->durability;
  model->priority = layer->priority;
  model->decreasedType = layer->decreasedType;
  model->triggerDelay = family.triggerDelay;
  model->position = position;
  for (const auto& [trait, field] : kFields) (*model).*field = ObstacleFamilies::Has(obstacleItemType, trait);

  const MyBoardItemSquareModel* const square = position.squareItemModel();
  if (square && family.goal == Match3TargetItemEnum::Clock) model->rotationValue = square->rotationValue;
  return model;
}
