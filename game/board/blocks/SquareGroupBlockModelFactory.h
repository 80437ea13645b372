#pragma once

#include <optional>
#include <span>

#include "game/board/blocks/SquareGroupBlockModel.h"
#include "game/board/core/data/MyBoardItemSquareData.h"

enum class Match3TargetItemEnum;

// Gives each kind of block its model, its squares and its numbers.
namespace SquareGroupBlockModelFactory {

// None for the kinds that have an operation of their own below.
BlockModelPtr Create(SquareGroupBlockType type, SquarePos mainPosition, int itemAmount,
                     std::span<const DropItemType> dropTypes = {},
                     const std::optional<CandySpawnPatternTypeData>& spawnPatternData = {},
                     std::span<const int> secondaryItemsAmount = {});
// From the top left to the bottom right square. With the corners the wrong way round it covers nothing.
BlockModelPtr CreateCandyCollector(SquarePos primaryPosition, SquarePos secondaryPosition,
                                   Match3TargetItemEnum targetType, int amount);
BlockModelPtr CreateChocolateBox(SquarePos primaryPosition, ChocolateType rotation);
BlockModelPtr CreateChocoKulfiBucket(SquarePos primaryPosition, int durability, int amount);

// The manager's count never removes these: they answer hits themselves.
BlockModelPtr CreateIceFreezerBlock(SquarePos primaryPosition, int amount);
BlockModelPtr CreateWoodCutterBlock(SquarePos primaryPosition, int amount, BlockDirection Direction);
BlockModelPtr CreateBlueCartoonBlock(SquarePos primaryPosition, int amount, BlockDirection Direction);
BlockModelPtr CreatePillerBalloonBlock(SquarePos primaryPosition, int amount, BlockDirection Direction);

// One square that way.
SquarePos StepOf(BlockDirection direction);

}  // namespace SquareGroupBlockModelFactory
