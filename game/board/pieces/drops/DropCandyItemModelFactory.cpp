/*
 * Picks the model class for a kind, testing whole families before single kinds.
 */
#include "game/board/pieces/drops/DropCandyItemModelFactory.h"

#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"
#include "game/board/pieces/drops/DropModels.h"

DropModelPtr DropCandyItemModelFactory::Create(DropItemType dropType) {
  using namespace CandyDropItemTypeExtensions;
  using enum DropItemType;
  if (CheckColorAt(dropType)) return std::make_shared<SimpleColorsDropModel>(dropType);
  if (CheckBoomerangAt(dropType)) return std::make_shared<BoomerangDropModel>(dropType);
  if (CheckBalloonAt(dropType)) return std::make_shared<BalloonDropModel>(dropType);
  // FourSideRocket is excluded here, so it falls through the remaining tests to null.
  if (IsPowerUp(dropType) && dropType != FourSideRocket) return std::make_shared<MyPowerBoostDropItemModel>(dropType);
  if (dropType == BlueCup) return std::make_shared<BlueCupDropModel>(dropType);
  if (dropType == PinkFruit) return std::make_shared<PinkFruitDropModel>(dropType);
  if (dropType == Penguin) return std::make_shared<PenguineDropModel>(dropType);
  if (dropType == LeafAndTeddy) return std::make_shared<LeafTeddyBearDropModel>(dropType);
  // DrawColor in DropCandyItemManager relies on this null for None: it ends the loop when no
  // colour is left.
  return nullptr;
}
