#pragma once

#include <span>
#include <string_view>

#include "game/board/pieces/obstacles/BoardCandyObstacleItemModel.h"

enum class Match3TargetItemEnum;
enum class ObstacleItemType;

namespace ObstacleFamilies {

// The traits of a family of obstacles, or of a single layer.
enum Trait : unsigned {
  // How the obstacle behaves on its square. Each of these sets a field of BoardCandyObstacleItemModel. If the field has
  // quite another name, that name is in a comment behind the trait.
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

  // How the obstacle counts for its goal.
  FliesToGoal = 1 << 14,       // its picture flies to the goal and counts when it arrives; otherwise it counts at once
  AnyLayerCounts = 1 << 15,    // it counts whatever layer it is removed in, not only in the last one
  CountedElsewhere = 1 << 16,  // removing it counts for nothing; only its ladybugs, or new carpet, count
  HoldsArea = 1 << 17,         // play stays in the area until the last one is gone, if an open goal needs it
  HintsCountHits = 1 << 18,    // the hint for the last move counts how many hits all of these still need

  // How the obstacle gets onto the board, and what it gives.
  GrowsFromGenerator = 1 << 19,  // grows out of a generator with the clip "GeneratorSpawn"
  ShownOnSpawner = 1 << 20,      // a generator that creates it shows its picture
  PaysCoins = 1 << 21,
  NeverLeaves = 1 << 22,

  // These are only for single layers. An undrawn layer has no template, so the board shows nothing. SecondLook chooses
  // the template `secondLook`.
  Undrawn = 1 << 23,
  SecondLook = 1 << 24,
};

}  // namespace ObstacleFamilies

struct ObstacleLayer {
  ObstacleItemType type{};
  // 0 if the layer has no model. Examples are the carpet and JarRedBug5.
  int durability = 0;
  int priority = 0;
  ObstacleItemType decreasedType{};
  int propellerScore = 0;
  // In addition to those of the family.
  unsigned traits = 0;
};

struct ObstacleFamily {
  Match3TargetItemEnum goal{};
  std::string_view goalPicture;
  // These three are names in `templates` of BoardCandyObstacleItemHandler. `secondLook` is for layers with the trait
  // SecondLook, `lookOverPowerUp` for an obstacle that covers a power-up.
  std::string_view look;
  std::string_view secondLook = look;
  std::string_view lookOverPowerUp = {};
  // Creates the model. Its class decides which hits the obstacle accepts; see ObstacleModels.h.
  ObstacleModelPtr (*makeModel)() = nullptr;
  unsigned traits = 0;
  float triggerDelay = BoardCandyObstacleItemModel::kUsualTriggerDelay;
  // The layer that is removed last comes first. Unused entries have the type None.
  ObstacleLayer layers[7];
};

// Every kind of obstacle has a row in ObstacleFamilies.cpp. These functions look it up. Ropes and belts have no row, so
// Of and LayerOf return null for them.
namespace ObstacleFamilies {

std::span<const ObstacleFamily> All();
const ObstacleFamily* Of(ObstacleItemType type);
const ObstacleLayer* LayerOf(ObstacleItemType type);
// Returns the first family that counts for this goal, or null.
const ObstacleFamily* OfGoal(Match3TargetItemEnum goal);
std::span<const ObstacleLayer> LayersOf(const ObstacleFamily& family);
bool Has(ObstacleItemType type, Trait trait);

}  // namespace ObstacleFamilies
