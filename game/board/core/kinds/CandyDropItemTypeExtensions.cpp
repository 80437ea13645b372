/*
 * Classifies pieces, obstacles and goals, and translates between them. Plain candies, boomerangs
 * and balloons are three runs of six numbers in the same colour order, so a piece changes family
 * by moving its offset from one run to another, and two pieces are compared by bringing both back
 * to the candy run. Goals are matched to pieces through the colour numbers that both enums share
 * and through small tables, and to obstacles through ObstacleFamilies.
 */
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"

#include "engine/motion/Animator.h"
#include "engine/objects/Log.h"
#include "game/board/core/kinds/KindRange.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/pieces/obstacles/ObstacleFamilies.h"

namespace {

using Drop = DropItemType;
using Goal = Match3TargetItemEnum;

// IsIn uses this as the length of all three runs. A seventh colour would need free numbers after
// each run and the same colour order in all of them.
constexpr int kColors = 6;
// The first kind of each family that comes in six colours.
constexpr Drop kCandies = Drop::BlueColor;
constexpr Drop kBoomerangs = Drop::Boomerang1;
constexpr Drop kBalloons = Drop::FlyBalloon1;

// The upper end is excluded: for boomerangs, 1000 to 1005 pass and 1006 doesn't.
bool IsIn(Drop type, Drop family) { return type >= family && int(type) < int(family) + kColors; }
// Keeps the offset within the run. RedColor to balloon is 6 - 1 + 1100 = 1105, which is
// FlyBalloon6. A type outside `from` comes back as it is, so conversions can be chained without
// testing first.
Drop Convert(Drop type, Drop from, Drop to) { return IsIn(type, from) ? Drop(int(type) - int(from) + int(to)) : type; }
bool IsColorGoal(Goal goal) { return IsBetween(goal, Goal::BlueColor, Goal::RedColor); }

}  // namespace

namespace CandyDropItemTypeExtensions {

bool CheckColorAt(Drop type) { return IsIn(type, kCandies); }
bool CheckBoomerangAt(Drop type) { return IsIn(type, kBoomerangs); }
bool CheckBalloonAt(Drop type) { return IsIn(type, kBalloons); }
bool CheckColorCandyAt(Drop type) { return CheckColorAt(type) || CheckBoomerangAt(type) || CheckBalloonAt(type); }

bool IsAnyKindOfRocket(Drop type) {
  return IsOneOf(type, {Drop::RocketHorizontal, Drop::RocketVertical, Drop::FourSideRocket});
}

bool IsPowerUp(Drop type) {
  return IsAnyKindOfRocket(type) || IsOneOf(type, {Drop::Bomb, Drop::MultiColorBooster, Drop::Propeller});
}

bool CheckCollectableAt(Drop SwappedItemtype, Drop OtherItemType) {
  const Drop color = ToColor(SwappedItemtype);
  // The colour test on the first piece is needed because ToColor leaves other pieces unchanged:
  // two bombs would otherwise count as equal colours. If the first is a colour and both are equal,
  // the second is one too.
  return CheckColorAt(color) && color == ToColor(OtherItemType);
}

Drop ColorToBoomerang(Drop type) { return Convert(type, kCandies, kBoomerangs); }
Drop ColorToBalloon(Drop type) { return Convert(type, kCandies, kBalloons); }
Drop BoomerangToColor(Drop type) { return Convert(type, kBoomerangs, kCandies); }
Drop BoomerangToBallon(Drop type) { return Convert(type, kBoomerangs, kBalloons); }
Drop BalloonToColor(Drop type) { return Convert(type, kBalloons, kCandies); }
Drop BalloonToBoomerang(Drop type) { return Convert(type, kBalloons, kBoomerangs); }
// At most one of the two conversions changes the piece. Boomerang4 (1003) becomes 4 in the inner
// call, and the outer call leaves 4 alone; FlyBalloon4 (1103) passes through the inner call and
// becomes 4 in the outer one. Types below 1000 are in neither run and return at once.
Drop ToColor(Drop type) { return type < kBoomerangs ? type : BalloonToColor(BoomerangToColor(type)); }

bool IsJarRedBug(ObstacleItemType type) {
  return IsBetween(type, ObstacleItemType::JarRedBug1, ObstacleItemType::JarRedBug5);
}

bool IsLeafAndTeddy(ObstacleItemType type) {
  return IsBetween(type, ObstacleItemType::LeafAndTeddy1, ObstacleItemType::LeafAndTeddy3);
}

bool IsConveyorItem(ObstacleItemType type) {
  return IsBetween(type, ObstacleItemType::TransporterObstacleUp, ObstacleItemType::TransporterObstacleLeft);
}

bool CheckIceFreezerAt(SquareGroupBlockType type) { return type == SquareGroupBlockType::IceFreezerBlock; }

bool IsBlockType(Goal goal) {
  using enum Match3TargetItemEnum;
  return IsOneOf(goal,
                 {ChocoKulfi, MilkBottle, JamCups, StraberryPie, PurpleChocolate, FlowerSeed, HenBlock, BlueCartoon});
}

bool IsDropType(Goal goal) {
  using enum Match3TargetItemEnum;
  return IsColorGoal(goal) || IsOneOf(goal, {BlueCup, Bomb, Rocket, MultiColorBooster, Propeller, AnyPowerUp, PinkFruit,
                                             Boomerang, Balloon, Penguin, LeafAndTeddy});
}

bool IsPowerUp(Goal goal) { return IsOneOf(goal, {Goal::Bomb, Goal::Rocket, Goal::AnyPowerUp}); }

bool IsTargetSwappable(Goal goal) {
  // None passes as well, so having no goal counts as swappable.
  return IsColorGoal(goal) || IsOneOf(goal, {Goal::None, Goal::Boomerang, Goal::Balloon});
}

Goal GetTargetItemTypeForDropType(Drop type) {
  static constexpr std::pair<Drop, Goal> kSingles[] = {
      {Drop::BlueCup, Goal::BlueCup2},
      {Drop::Bomb, Goal::Bomb},
      {Drop::MultiColorBooster, Goal::MultiColorBooster},
      {Drop::Propeller, Goal::Propeller},
      {Drop::PinkFruit, Goal::PinkFruit},
      {Drop::Penguin, Goal::Penguin},
      {Drop::LeafAndTeddy, Goal::LeafAndTeddy},
  };
  // The cast is right only while the six colours have the same numbers in both enums.
  if (CheckColorAt(type)) return Goal(type);
  // All three rocket types share one goal, so the direction is lost here.
  if (IsAnyKindOfRocket(type)) return Goal::Rocket;
  if (CheckBoomerangAt(type)) return Goal::Boomerang;
  if (CheckBalloonAt(type)) return Goal::Balloon;
  for (const auto& [drop, goal] : kSingles) {
    if (drop == type) return goal;
  }
  return Goal::None;
}

std::vector<Drop> GetDropTargetType(Goal goal) {
  using enum DropItemType;
  // Built once, on the first call. Callers receive a copy of the row's list and may change it
  // freely.
  static const std::pair<Goal, std::vector<Drop>> kPieces[] = {
      {Goal::BlueCup, {BlueCup}},
      {Goal::BlueCup2, {BlueCup}},
      {Goal::Bomb, {Bomb}},
      {Goal::Rocket, {RocketHorizontal, RocketVertical}},
      {Goal::Propeller, {Propeller}},
      {Goal::AnyPowerUp, {RocketHorizontal, RocketVertical, MultiColorBooster, FourSideRocket, Bomb, Propeller}},
      {Goal::PinkFruit, {PinkFruit}},
      {Goal::Boomerang, {Boomerang1, Boomerang2, Boomerang3, Boomerang4, Boomerang5, Boomerang6}},
      {Goal::Balloon, {FlyBalloon1, FlyBalloon2, FlyBalloon3, FlyBalloon4, FlyBalloon5, FlyBalloon6}},
      {Goal::Penguin, {Penguin}},
      {Goal::LeafAndTeddy, {LeafAndTeddy}},
  };
  // The reverse of the cast in GetTargetItemTypeForDropType, with the same need for equal colour
  // numbers.
  if (IsColorGoal(goal)) return {Drop(goal)};
  for (const auto& [counted, pieces] : kPieces) {
    if (counted == goal) return pieces;
  }
  // The list is never empty: a goal without pieces gives one element, None. Callers must look for
  // that value instead of testing for an empty list.
  return {None};
}

std::vector<ObstacleItemType> GetObstacleTargetType(Goal goal) {
  // Both goals for floor ice accept every kind of ice, also the ice cubes around pieces. Clocks can't be collected.
  using enum ObstacleItemType;
  // The two ice goals return the same six types. Only the order differs: IceLayer lists the cubes
  // first, IceLayer2 the floor ice.
  if (goal == Goal::IceLayer) return {IceObstacleLayer1, IceObstacleLayer2, IceLayer1, IceLayer2, IceLayer3, IceLayer4};
  if (goal == Goal::IceLayer2)
    return {IceLayer1, IceLayer2, IceLayer3, IceLayer4, IceObstacleLayer1, IceObstacleLayer2};
  const ObstacleFamily* const family = goal == Goal::Clock ? nullptr : ObstacleFamilies::OfGoal(goal);
  std::vector<ObstacleItemType> types;
  // Unlike GetDropTargetType, this returns an empty list when nothing counts for the goal, which
  // includes Clock.
  if (!family) return types;
  for (const ObstacleLayer& layer : ObstacleFamilies::LayersOf(*family)) types.push_back(layer.type);
  return types;
}

bool CheclStateAvailableInAnimatorAt(std::string_view stateName, const Animator* animator) {
  if (!animator) Log::Warning("Animator component not found.");
  // A missing animator only causes the warning above; the null test here then makes the answer
  // false.
  return animator && animator->State() == stateName;
}

}  // namespace CandyDropItemTypeExtensions
