#pragma once

#include <span>
#include <string_view>

#include "game/board/pieces/obstacles/BoardCandyObstacleItemModel.h"

enum class Match3TargetItemEnum;
enum class ObstacleItemType;

namespace ObstacleFamilies {

// What is true of a family of obstacles, or of one of its layers.
enum Trait : unsigned {
  // On its square. These become the model's fields, which explain them.
  StaysBehind = 1 << 0,  // isStaticObstacle
  Movable = 1 << 1,
  Swapable = 1 << 2,
  RidesBelts = 1 << 3,
  AllowsSame = 1 << 4,
  AllowsMultiColor = 1 << 5,
  AllowsCarpet = 1 << 6,
  BlocksRocket = 1 << 7,
  HidesPiece = 1 << 8,
  HidesLolly = 1 << 9,
  HaltsWhenCovered = 1 << 10,  // haltAnimWhenNotPrior
  HaltsPiece = 1 << 11,
  SortedFromBottom = 1 << 12,  // enableCumulativeLayerOrderBL2TR
  SortedFromTop = 1 << 13,

  // Its goal.
  FliesToGoal = 1 << 14,       // its removal counts once its picture has arrived there; else at once
  AnyLayerCounts = 1 << 15,    // not only the last one, when it is removed as a whole
  CountedElsewhere = 1 << 16,  // its removal counts for nothing, because its manager counts
  HoldsArea = 1 << 17,         // an open goal keeps the board's area until the last one is gone
  HintsCountHits = 1 << 18,    // a tool is suggested on the last move if it can do the hits that are left

  // Where it comes from, and what it gives.
  Spawned = 1 << 19,         // a spawner may bring it, and it falls in like a piece
  ShownOnSpawner = 1 << 20,  // a generator that brings it shows its picture
  PaysCoins = 1 << 21,
  NeverLeaves = 1 << 22,

  // A layer's own.
  Undrawn = 1 << 23,
  SecondLook = 1 << 24,
};

}  // namespace ObstacleFamilies

struct ObstacleLayer {
  ObstacleItemType type{};
  // 0 for a layer of which the handler makes no model.
  int durability = 0;
  int priority = 0;
  ObstacleItemType decreasedType{};
  int propellerScore = 0;
  // Besides those of its family.
  unsigned traits = 0;
};

struct ObstacleFamily {
  Match3TargetItemEnum goal{};
  std::string_view goalPicture;
  // Names in the handler's `templates`. Those layers that are a second look, and those over a power-up, may have their
  // own.
  std::string_view look;
  std::string_view secondLook = look;
  std::string_view lookOverPowerUp = {};
  // The model's class says which hits the obstacle takes; see ObstacleModels.h.
  ObstacleModelPtr (*makeModel)() = nullptr;
  unsigned traits = 0;
  float triggerDelay = BoardCandyObstacleItemModel::kUsualTriggerDelay;
  // The last one first. Unused places are None.
  ObstacleLayer layers[7];
};

// Every kind of obstacle has its row in ObstacleFamilies.cpp. Whoever needs to know something about one asks here.
// Ropes, belts and None belong to no family.
namespace ObstacleFamilies {

std::span<const ObstacleFamily> All();
const ObstacleFamily* Of(ObstacleItemType type);
const ObstacleLayer* LayerOf(ObstacleItemType type);
// The first that counts for it, or none.
const ObstacleFamily* OfGoal(Match3TargetItemEnum goal);
std::span<const ObstacleLayer> LayersOf(const ObstacleFamily& family);
bool Has(ObstacleItemType type, Trait trait);

}  // namespace ObstacleFamilies
