/*
 * Turns level data into block models by choosing the model class, the covered squares and the
 * number of hits. Plain types go through Create and MakeGeneric, and Create then adjusts what jam
 * cups and cream machines need beyond that. The collector, the chocolate box and the bucket start
 * from Make directly, while blocks with endless durability come from MakeEndless.
 */
#include "game/board/blocks/SquareGroupBlockModelFactory.h"

#include <algorithm>
#include <limits>
#include <numeric>

#include "engine/objects/Log.h"
#include "engine/objects/Strings.h"
#include "game/board/blocks/BlockModels.h"
#include "game/board/blocks/collector/CandyCollectorBlockModel.h"
#include "game/board/blocks/freezer/IceFreezerBlockModel.h"
#include "game/board/blocks/lines/LineBlockModels.h"
#include "game/board/blocks/penguin/BigPenguinModel.h"
#include "game/board/core/squares/CandySpawnPatternModel.h"

using enum SquareGroupBlockType;

namespace {

using Squares = std::vector<SquarePos>;

// The largest int: subtracting hits from it is fine, but adding to it would overflow.
constexpr int kEndless = std::numeric_limits<int>::max();
constexpr int kJamCupPlaces = 3;
constexpr int kChocolateBoxHits = 2;
constexpr float kCreamMachineDelay = 1.25f;

// `main` must be the top left square, because the others are reached by steps right and down. It
// comes first, as templatePositions requires.
Squares TwoByTwo(SquarePos main) {
  return {main, main + SquarePos::Right, main + SquarePos::Down, main + SquarePos::BottomRight};
}

// Step 0 is the main square itself, so a length of 3 to the right gives main, main + Right and
// main + Right * 2.
Squares Line(SquarePos main, BlockDirection direction, int length) {
  Squares squares;
  for (int i = 0; i < length; ++i) squares.push_back(main + SquareGroupBlockModelFactory::StepOf(direction) * i);
  return squares;
}

// Returns the concrete class, so that callers can still fill in fields such as targetType or
// CakeType. The model's default delay of 0.5 seconds becomes 0 here, so a type that needs a pause
// must set it afterwards.
template <class Model>
std::shared_ptr<Model> Make(SquareGroupBlockType type, SquarePos main, Squares squares, int durability) {
  auto model = std::make_shared<Model>();
  model->type = type;
  model->mainPosition = main;
  model->templatePositions = std::move(squares);
  model->durability = durability;
  model->triggerDelay = 0;
  return model;
}

// Sets only the durability. Type, squares and delay stay as the model's constructor leaves them.
template <class Model, class... Arguments>
BlockModelPtr MakeEndless(Arguments... arguments) {
  const BlockModelPtr model = std::make_shared<Model>(arguments...);
  model->durability = kEndless;
  return model;
}

BlockModelPtr MakeGeneric(SquareGroupBlockType type, SquarePos main, int durability) {
  switch (type) {
    case MilkBottlesBlock: return Make<MilkBottleModel>(type, main, TwoByTwo(main), durability);
    case StraberryPieBlock: return Make<StraberryPieBlockModel>(type, main, TwoByTwo(main), durability);
    case FlowerSeedBlock: return Make<FlowerBedBlockModel>(type, main, TwoByTwo(main), durability);
    case HenBlock: return Make<HenBlockModel>(type, main, TwoByTwo(main), durability);
    case BigPenguin: return Make<BigPenguinModel>(type, main, TwoByTwo(main), durability);
    case JamCupsBlock:
      return Make<JamCupsBlockModel>(type, main, Line(main, BlockDirection::Right, kJamCupPlaces), durability);
    case WhiteYellowCreamMachine:
      return Make<CreamMachineBlockModel>(type, main, Line(main, BlockDirection::Down, 2), durability);
    default: return nullptr;
  }
}

}  // namespace

namespace SquareGroupBlockModelFactory {

BlockModelPtr Create(SquareGroupBlockType type, SquarePos mainPosition, int itemAmount,
                     std::span<const DropItemType> dropTypes,
                     const std::optional<CandySpawnPatternTypeData>& spawnPatternData,
                     std::span<const int> secondaryItemsAmount) {
  // All amounts add up to hits: an itemAmount of 3 with secondary amounts {2, 1} gives 6.
  const int hits = std::accumulate(secondaryItemsAmount.begin(), secondaryItemsAmount.end(), itemAmount);
  const BlockModelPtr model = MakeGeneric(type, mainPosition, hits);
  if (!model) return nullptr;
  model->dropTypes.assign(dropTypes.begin(), dropTypes.end());
  // Jam cups replace the sum with one hit for each filled place: three drop types, one of them
  // None, give a durability of 2.
  if (type == JamCupsBlock)
    model->durability = int(dropTypes.size() - std::ranges::count(dropTypes, DropItemType::None));
  if (type == WhiteYellowCreamMachine) {
    // The first two amounts are also kept apart: 3 with {2} gives itemAmounts {3, 2} and a
    // durability of 5.
    model->itemAmounts = {itemAmount, secondaryItemsAmount.empty() ? 0 : secondaryItemsAmount.front()};
    model->spawnPatternModel =
        std::make_shared<CandySpawnPatternModel>(spawnPatternData.value_or(CandySpawnPatternTypeData{}));
    model->triggerDelay = kCreamMachineDelay;
  }
  return model;
}

BlockModelPtr CreateCandyCollector(SquarePos primaryPosition, SquarePos secondaryPosition,
                                   Match3TargetItemEnum targetType, int amount) {
  const auto model = Make<CandyCollectorBlockModel>(CandyCollectorBlock, primaryPosition, {}, amount);
  model->targetType = targetType;
  // Row numbers shrink from the primary square to the secondary one. From column 2, row 5 to
  // column 3, row 3 the width is 2 and the height 3, which makes six squares.
  model->width = secondaryPosition.SquareCol - primaryPosition.SquareCol + 1;
  model->heigth = primaryPosition.SquareRow - secondaryPosition.SquareRow + 1;
  if (model->width < 1 || model->heigth < 1)
    Log::Error(Concat("CandyCollector positions wrong: ", primaryPosition, secondaryPosition));
  for (int col = 0; col < model->width; ++col) {
    for (int row = 0; row < model->heigth; ++row)
      model->templatePositions.push_back(primaryPosition + SquarePos{col, -row});
  }
  return model;
}

BlockModelPtr CreateChocolateBox(SquarePos primaryPosition, ChocolateType rotation) {
  // Any rotation other than Vertical extends to the right.
  const BlockDirection way = rotation == ChocolateType::Vertical ? BlockDirection::Down : BlockDirection::Right;
  const auto model = Make<ChocolateBoxBlockModel>(PurpleChocolateBlock, primaryPosition, Line(primaryPosition, way, 2),
                                                  kChocolateBoxHits);
  model->CakeType = rotation;
  return model;
}

BlockModelPtr CreateChocoKulfiBucket(SquarePos primaryPosition, int durability, int amount) {
  const auto model =
      Make<ChocoKulfiBlockModel>(ChocoKulfiBlock, primaryPosition, TwoByTwo(primaryPosition), durability);
  model->itemAmounts = {amount};
  return model;
}

BlockModelPtr CreateIceFreezerBlock(SquarePos primaryPosition, int amount) {
  return MakeEndless<IceFreezerBlockModel>(primaryPosition, amount);
}

BlockModelPtr CreateWoodCutterBlock(SquarePos primaryPosition, int amount, BlockDirection Direction) {
  return MakeEndless<WoodCutterBlockModel>(primaryPosition, amount, Direction);
}

BlockModelPtr CreateBlueCartoonBlock(SquarePos primaryPosition, int amount, BlockDirection Direction) {
  return MakeEndless<BlueCartoonBlockModel>(primaryPosition, amount, Direction);
}

BlockModelPtr CreatePillerBalloonBlock(SquarePos primaryPosition, int amount, BlockDirection Direction) {
  return MakeEndless<PillerBalloonBlockModel>(primaryPosition, amount, Direction);
}

// The enum value is the index, so BlockDirection must keep the same order as FourNeighbours.
SquarePos StepOf(BlockDirection direction) { return SquarePos::FourNeighbours[size_t(direction)]; }

}  // namespace SquareGroupBlockModelFactory
