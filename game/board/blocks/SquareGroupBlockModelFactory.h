#pragma once

#include <optional>
#include <span>

#include "game/board/blocks/SquareGroupBlockModel.h"
#include "game/board/core/data/MyBoardItemSquareData.h"

enum class Match3TargetItemEnum;

// Builds the models of all blocks, with their squares and their durability.
namespace SquareGroupBlockModelFactory {

// Returns null for the types that have a function of their own below, such as the chocolate box.
BlockModelPtr Create(SquareGroupBlockType type, SquarePos mainPosition, int itemAmount,
                     std::span<const DropItemType> dropTypes = {},
                     const std::optional<CandySpawnPatternTypeData>& spawnPatternData = {},
                     std::span<const int> secondaryItemsAmount = {});
// Builds a collector from its top left square (`primaryPosition`) to its bottom right one. If the two are swapped, an
// error is logged and the collector covers no squares.
BlockModelPtr CreateCandyCollector(SquarePos primaryPosition, SquarePos secondaryPosition,
                                   Match3TargetItemEnum targetType, int amount);
BlockModelPtr CreateChocolateBox(SquarePos primaryPosition, ChocolateType rotation);
BlockModelPtr CreateChocoKulfiBucket(SquarePos primaryPosition, int durability, int amount);

// These four count their hits themselves. Their durability is endless, so that the manager does not remove them.
BlockModelPtr CreateIceFreezerBlock(SquarePos primaryPosition, int amount);
BlockModelPtr CreateWoodCutterBlock(SquarePos primaryPosition, int amount, BlockDirection Direction);
BlockModelPtr CreateBlueCartoonBlock(SquarePos primaryPosition, int amount, BlockDirection Direction);
BlockModelPtr CreatePillerBalloonBlock(SquarePos primaryPosition, int amount, BlockDirection Direction);

// Returns the step from a square to the next one in this direction.
SquarePos StepOf(BlockDirection direction);

}  // namespace SquareGroupBlockModelFactory
