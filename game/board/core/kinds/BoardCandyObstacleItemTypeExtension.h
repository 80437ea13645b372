#pragma once

enum class Match3TargetItemEnum;
enum class ObstacleItemType;

namespace BoardCandyObstacleItemTypeExtension {

// The value that all layers of a family share, by which limits and pools count them.
ObstacleItemType GetBaseItemObstacleType(ObstacleItemType type);
bool CheckIsBreakableRope(ObstacleItemType type);
bool CheckIsRope(ObstacleItemType type);
bool CheckIsTransporterObstacle(ObstacleItemType type);
// The ice on the floor, not the cube around a piece.
bool CheckIsIceLayer(ObstacleItemType type);
// Pink jelly.
bool CheckIsJelly(ObstacleItemType type);
bool CheckIsRibbon(ObstacleItemType type);
Match3TargetItemEnum GetTargetTypeForObstacle(ObstacleItemType type);

}  // namespace BoardCandyObstacleItemTypeExtension
