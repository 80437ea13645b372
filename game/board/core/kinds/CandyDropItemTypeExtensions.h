#pragma once

#include <string_view>
#include <vector>

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/kinds/SquareGroupBlockType.h"

class Animator;
enum class Match3TargetItemEnum;
enum class ObstacleItemType;

// Tests and mappings over the kinds of pieces and goals. Argument-dependent look-up does not find them: qualify them,
// or write `using namespace CandyDropItemTypeExtensions` in a source.
namespace CandyDropItemTypeExtensions {

// A plain candy, a boomerang, a balloon; any of the three.
bool CheckColorAt(DropItemType type);
bool CheckBoomerangAt(DropItemType type);
bool CheckBalloonAt(DropItemType type);
bool CheckColorCandyAt(DropItemType type);
bool IsAnyKindOfRocket(DropItemType type);
bool IsPowerUp(DropItemType type);
// Whether both pieces have one colour, whatever their family.
bool CheckCollectableAt(DropItemType SwappedItemtype, DropItemType OtherItemType);

// A kind outside the first family comes back as it is.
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
// The pieces that count for a goal; {None} when there are none.
std::vector<DropItemType> GetDropTargetType(Match3TargetItemEnum goal);
std::vector<ObstacleItemType> GetObstacleTargetType(Match3TargetItemEnum goal);

// Whether that state is the animator's current one.
bool CheclStateAvailableInAnimatorAt(std::string_view stateName, const Animator* animator);

}  // namespace CandyDropItemTypeExtensions
