#pragma once

enum class Match3TargetItemEnum;
enum class ObstacleItemType;

namespace BoardCandyObstacleItemTypeExtension {

// Returns the type that stands for all layers of an obstacle: SimpleBox1 for SimpleBox3. Limits and pools use it to
// count obstacles.
ObstacleItemType GetBaseItemObstacleType(ObstacleItemType type);
bool CheckIsBreakableRope(ObstacleItemType type);
bool CheckIsRope(ObstacleItemType type);
bool CheckIsTransporterObstacle(ObstacleItemType type);
// True for ice on the floor, but not for the ice cube around a piece.
bool CheckIsIceLayer(ObstacleItemType type);
// True for pink jelly, but not for yellow jelly.
bool CheckIsJelly(ObstacleItemType type);
bool CheckIsRibbon(ObstacleItemType type);
Match3TargetItemEnum GetTargetTypeForObstacle(ObstacleItemType type);

}  // namespace BoardCandyObstacleItemTypeExtension
