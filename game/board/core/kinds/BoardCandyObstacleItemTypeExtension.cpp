/*
 * Sorts obstacle types into groups. Ropes and transporters are recognised by a run of enum
 * numbers, layered obstacles by the family entry that ObstacleFamilies::Of returns, which also
 * supplies the goal that an obstacle counts for.
 */
#include "game/board/core/kinds/BoardCandyObstacleItemTypeExtension.h"

#include "game/board/core/kinds/KindRange.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/pieces/obstacles/ObstacleFamilies.h"

namespace {

using enum ObstacleItemType;
using Goal = Match3TargetItemEnum;

// Compares pointers, and null equals null, so `other` must be a type that has a family.
bool AreOneFamily(ObstacleItemType type, ObstacleItemType other) {
  return ObstacleFamilies::Of(type) == ObstacleFamilies::Of(other);
}

}  // namespace

namespace BoardCandyObstacleItemTypeExtension {

ObstacleItemType GetBaseItemObstacleType(ObstacleItemType type) {
  // Replaces the last digit with 1: 1203 / 10 * 10 + 1 gives 1201. None needs its own case,
  // because 0 would become 1.
  return type == None ? None : ObstacleItemType(int(type) / 10 * 10 + 1);
}

bool CheckIsBreakableRope(ObstacleItemType type) { return IsBetween(type, BreakableRopeLeft, BreakableRopeDown); }
bool CheckIsRope(ObstacleItemType type) { return IsBetween(type, RopeLeft, RopeDown); }
bool CheckIsTransporterObstacle(ObstacleItemType type) {
  return IsBetween(type, TransporterObstacleUp, TransporterObstacleLeft);
}
bool CheckIsIceLayer(ObstacleItemType type) { return AreOneFamily(type, IceLayer1) || type == IceLayer4; }
bool CheckIsJelly(ObstacleItemType type) { return AreOneFamily(type, PinkJelly1); }
bool CheckIsRibbon(ObstacleItemType type) { return AreOneFamily(type, Ribbon1); }

Goal GetTargetTypeForObstacle(ObstacleItemType type) {
  const ObstacleFamily* const family = ObstacleFamilies::Of(type);
  return family ? family->goal : Goal::None;
}

}  // namespace BoardCandyObstacleItemTypeExtension
