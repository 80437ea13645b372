#pragma once

#include <string_view>
#include <vector>

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/kinds/SquareGroupBlockType.h"

class Animator;
enum class Match3TargetItemEnum;
enum class ObstacleItemType;

// Tests and conversions for kinds of pieces, obstacles and goals. The compiler doesn't find these functions by their
// arguments. Write the namespace before the name, or `using namespace CandyDropItemTypeExtensions` in a source file.
namespace CandyDropItemTypeExtensions {

// The first three test for a plain candy, a boomerang and a balloon. The fourth accepts all three.
bool CheckColorAt(DropItemType type);
bool CheckBoomerangAt(DropItemType type);
bool CheckBalloonAt(DropItemType type);
bool CheckColorCandyAt(DropItemType type);
bool IsAnyKindOfRocket(DropItemType type);
bool IsPowerUp(DropItemType type);
// Whether both pieces have the same colour. Example: a red candy and a red balloon.
bool CheckCollectableAt(DropItemType SwappedItemtype, DropItemType OtherItemType);

// These return the same colour in another family: ColorToBalloon makes a red balloon from a red candy. Pieces of other
// families are returned unchanged.
DropItemType ColorToBoomerang(DropItemType type);
DropItemType ColorToBalloon(DropItemType type);
DropItemType BoomerangToColor(DropItemType type);
DropItemType BoomerangToBallon(DropItemType type);
DropItemType BalloonToColor(DropItemType type);
DropItemType BalloonToBoomerang(DropItemType type);
DropItemType ToColor(DropItemType type);

bool IsJarRedBug(ObstacleItemType type);
bool IsLeafAndTeddy(ObstacleItemType type);
bool IsConveyorItem(ObstacleItemType type);
bool CheckIceFreezerAt(SquareGroupBlockType type);

bool IsBlockType(Match3TargetItemEnum goal);
bool IsDropType(Match3TargetItemEnum goal);
bool IsPowerUp(Match3TargetItemEnum goal);
bool IsTargetSwappable(Match3TargetItemEnum goal);

Match3TargetItemEnum GetTargetItemTypeForDropType(DropItemType type);
// Returns the pieces that count for a goal, or {None} if no piece does.
std::vector<DropItemType> GetDropTargetType(Match3TargetItemEnum goal);
std::vector<ObstacleItemType> GetObstacleTargetType(Match3TargetItemEnum goal);

// Whether the animator is in this state now.
bool CheclStateAvailableInAnimatorAt(std::string_view stateName, const Animator* animator);

}  // namespace CandyDropItemTypeExtensions
