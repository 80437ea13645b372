#include "game/board/core/level/CandyLevelModelFactory.h"

#include <charconv>
#include <limits>

#include "engine/objects/Log.h"
#include "game/board/core/kinds/BoardCandyObstacleItemTypeExtension.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/matching/Match3BoardTemplatesManager.h"
#include "game/board/core/squares/CandySpawnPatternModel.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/ports/LevelProgressPort.h"

namespace {

namespace Obstacles = BoardCandyObstacleItemTypeExtension;

constexpr int kPositionMargin = 6;
constexpr int kVoidRing = 3;

void AdjustDifficulty(DropCandyItemSetModel& drops, const CandyLevelData& data, LevelDifficultyAdjustment& adjustment) {
  std::set<DropItemType> needed;
  for (const SquareGroupBlockData& block : data.squareGroupBlocks) {
    if (block.SquareGroupBlockType == SquareGroupBlockType::JamCupsBlock)
      needed.insert(block.dropTypes.begin(), block.dropTypes.end());
  }
  for (const CandyCollectorBlockData& block : data.candyCollectorBlockData)
    needed.insert(CandyLevelModelFactory::GetDropTypeOfTargetItemType(block.targetType));
  needed.erase(DropItemType::None);

  if (adjustment.isEasyMode) {
    drops.EasyModeAdjust(data.targetItems, needed);
  } else if (adjustment.isHardMode) {
    adjustment.isHardMode = drops.HardModeAdjust(data.targetItems, adjustment.hardnessFactor, needed);
  }
}

MyBoardItemSquareModel& AddSquare(CandyLevelModelData& model, SquareEnum type, SquarePos pos) {
  MyBoardItemSquareModel& square = model.squaresModel.emplace_back(type, pos);
  pos.SetSquareItemModel(square);
  return square;
}

void AddSquares(CandyLevelModelData& model, const CandyLevelData& data) {
  for (const MyBoardItemSquareData& entry : data.squaresItem) {
    MyBoardItemSquareModel& square = AddSquare(model, entry.squareType, {entry.x, entry.y});
    if (!square.IsPlayable()) continue;
    square.isSpawnZone = entry.spawn;
    if (entry.spawn && entry.spawnPattern)
      square.spawnPatternType = std::make_shared<CandySpawnPatternModel>(*entry.spawnPattern);
    square.isExitZone = entry.exitPoint;
    square.disableShuffle = entry.disableShuffle;
    square.disableYellowJellySpread = entry.disableYellowJellySpread;
    square.disableCreamMachine = entry.disableCreamMachine;
    square.disableLadybug = entry.disableLadybug;
    square.isBalloonSpawnPoint = entry.balloonSpawnPoint;
    square.isHighMissilePriority = entry.highMissilePriority;
    square.rotationValue = entry.rotationValue;
  }
}

void AddVoidRing(CandyLevelModelData& model) {
  for (int i = 0; i < kVoidRing; ++i) {
    for (int row = 0; row < model.boardHeight; ++row) {
      AddSquare(model, SquareEnum::None, {model.boardWidth + i, row});
      AddSquare(model, SquareEnum::None, {-1 - i, row});
    }
  }
  for (int i = 0; i < kVoidRing; ++i) {
    for (int col = -kVoidRing; col < model.boardWidth + kVoidRing; ++col) {
      AddSquare(model, SquareEnum::None, {col, model.boardHeight + i});
      AddSquare(model, SquareEnum::None, {col, -1 - i});
    }
  }
}

// Returns 12 for "Master_12_WXYZ", and 0 for a name without a number.
int NumberIn(std::string_view name) {
  int number = 0;
  const size_t gap = name.find('_');
  if (gap != std::string_view::npos) std::from_chars(name.data() + gap + 1, name.data() + name.size(), number);
  return number;
}

int MoveLimit(const CandyLevelData& data) {
  const LevelProgressPort& progress = LevelProgressPort::Get();
  if (!progress.HasServerMoves()) return data.totalMoves;
  const int number = NumberIn(data.name);
  const std::string line = Concat("LevelMovesHandler level name  ", data.name, " , number ", number);
  Log::Info(line);
  const std::optional<int> moves = progress.GetLevelMoveData(number);
  if (!moves) Log::Info(line, " , dont have data");
  return moves.value_or(data.totalMoves);
}

void AddFixtures(CandyLevelModelData& model, const CandyLevelData& data) {
  if (auto* const ice = FindRole<I_FloorIce>()) {
    for (const ChocoKulfiItemData& lolly : data.ChocoKulfis)
      model.ChocoKulfis.push_back(ice->CreateChocoKulfiItem({lolly.x, lolly.y}, lolly.ChocoKulfiType));
  }
  for (const MyCandyPortalData& portal : data.candyPortalData)
    model.candyPortalModel.push_back({{portal.inX, portal.inY}, {portal.outX, portal.outY}});
  if (auto* const belts = FindRole<I_Conveyors>()) {
    for (const TransporterObstaclePortalData& gate : data.transporterObstaclePortals)
      belts->CreateTransporterObstaclePortalModel({gate.x, gate.y}, gate.index);
  }
}

TutorialModel ModelOf(const TutorialBaseData& data) {
  const auto squareOf = [](const TutorialPositionData& place) { return SquarePos{place.x, place.y}; };
  TutorialModel tutorial{
      .type = data.tutorialType,
      .primaryPosition = squareOf(data.primaryPosition),
      .secondaryPosition = squareOf(data.secondaryPosition),
      .arrowPosition = squareOf(data.arrowPosition).ToVector2(),
      .arrowAngle = data.arrowAngle,
      .bubblePosition = squareOf(data.bubblePosition).ToVector2(),
      .bubbleTranslationKey = data.bubbleTranslationKey,
      .highlightTargets = data.highlightTargets,
      .highlightMoves = data.highlightMoves,
      .itemType = data.itemType,
      .NextTutorialWait = data.CustomTutorialWait,
  };
  for (const TutorialPositionData& place : data.positions) tutorial.squarePositions.push_back(squareOf(place));
  return tutorial;
}

void AddAreas(CandyLevelModelData& model, const CandyLevelData& data) {
  model.boardBaseAreas.push_back({0, {0, 0}, {data.boardWidth - 1, data.boardHeight - 1}, true});
  for (const MultiBoardBaseData& area : data.multiBoardBase) {
    model.boardBaseAreas.push_back({area.index, {area.startX, area.startY}, {area.endX, area.endY}, area.isSeparated});
  }
}

MyBoardItemSquareModel& SquareOf(const MyBoardItemSquareData& entry) {
  return *SquarePos{entry.x, entry.y}.squareItemModel();
}

template <class Model>
void Keep(std::vector<std::shared_ptr<Model>>& list, std::shared_ptr<Model> model) {
  if (model) list.push_back(std::move(model));
}

void AddObstacle(CandyLevelModelData& model, MyBoardItemSquareModel& square, ObstacleItemType type) {
  using namespace CandyLevelModelFactory;
  if (CheckIceAt(type)) {
    if (auto* const ice = FindRole<I_FloorIce>()) ice->CreateIceObstacleModel(square, type);
  } else if (CheckBreakableRope(type)) {
    if (auto* const ropes = FindRole<I_BreakableRopes>())
      Keep(model.breakableRopes, ropes->CreateBreakableRopeModel(square.pos, type));
  } else if (CheckRopeAt(type)) {
    if (auto* const ropes = FindRole<I_Ropes>()) Keep(model.ropeItemModel, ropes->CreateRopeModel(square.pos, type));
  } else if (CheckBackCarpetAt(type)) {
    if (auto* const carpet = FindRole<I_BackCarpet>()) carpet->CreateBackCarpetModel(square, type);
  } else if (Obstacles::CheckIsTransporterObstacle(type)) {
    if (auto* const belts = FindRole<I_Conveyors>()) belts->CreateTransporterObstacleModel(square, type);
  } else if (auto* const obstacles = FindRole<I_ObstacleMaker>()) {
    obstacles->CreateObstacleItemModel(square, type);
  }
  if (!ChickenFlyBird(type)) return;
  if (auto* const eggs = FindRole<I_ChickenEggs>()) eggs->AddGeneratedChickenFlyToList(square.pos, square);
}

void AddBlocks(CandyLevelModelData& model, const CandyLevelData& data, I_BlockMaker& maker) {
  auto& blocks = model.squareGroupBlockModel;
  for (const SquareGroupBlockData& block : data.squareGroupBlocks) {
    if (block.SquareGroupBlockType != SquareGroupBlockType::None)
      Keep(blocks, maker.CreateSquareGroupBlockModel(block));
  }
  for (const auto& block : data.chocolateBlockItem) Keep(blocks, maker.CreateChocolateBoxBlockModel(block));
  for (const auto& block : data.ChocoKulfiBuckets) Keep(blocks, maker.CreateChocoKulfiBlockModel(block));
  for (const auto& block : data.IceFreezerBlockData) Keep(blocks, maker.CreateJellyBucketBlockModel(block));
  for (const auto& block : data.candyCollectorBlockData) {
    const auto collector = maker.CreateCandyCollectorBlockModel(block);
    Keep(blocks, collector);
    auto* const goals = FindRole<I_LevelGoals>();
    if (goals && collector) goals->RegisterCandyCollectorTargetItem(block.targetType, collector);
  }
  for (const auto& block : data.WoodCutterBlocks) Keep(blocks, maker.CreateWoodCutterBlockModel(block));
  for (const auto& block : data.BlueCartoonBlocks) Keep(blocks, maker.CreateBlueCartoonBlockModel(block));
  for (const auto& block : data.PillerBalloonBlocks) Keep(blocks, maker.CreatePillerBalloonBlockModel(block));
}

}  // namespace

std::shared_ptr<CandyLevelModelData> CandyLevelModelFactory::CreateCandyModel(
    const CandyLevelData& candyLevelData, LevelDifficultyAdjustment& levelDifficultyAdjustment) {
  const CandyLevelData& data = candyLevelData;
  auto model = std::make_shared<CandyLevelModelData>();
  model->boardWidth = data.boardWidth;
  model->boardHeight = data.boardHeight;
  model->dropCandyItemSetModel = DropCandyItemSetModel(data.numberOfDrop);
  model->activeBoostersAt = data.activeBoostersAt;
  model->bgId = data.bgId;

  SquarePos::Init(data, kPositionMargin);
  Match3BoardTemplatesManager::Instance->InitTemplates();
  MyBoardManager::Instance->activeBoardAreaIndex = 0;
  UniqueIncreamentalID::Reset();
  if (auto* const goals = FindRole<I_LevelGoals>()) {
    for (const Match3DropTargetItemData& goal : data.targetItems)
      goals->CreateTargetItemModel(goal.type, goal.targetItemAmount);
  }
  AdjustDifficulty(model->dropCandyItemSetModel, data, levelDifficultyAdjustment);
  AddSquares(*model, data);
  AddVoidRing(*model);
  if (auto* const limits = FindRole<I_LevelLimits>())
    limits->CreateLimitModel(MoveLimit(data), data.limitBoardItemData);
  AddFixtures(*model, data);
  model->tutorialMaxLevel =
      data.tutorialMaxLevelNumber == 0 ? std::numeric_limits<int>::max() : data.tutorialMaxLevelNumber;
  for (const TutorialBaseData& tutorial : data.tutorialBaseData) model->tutorialModels.push_back(ModelOf(tutorial));
  AddAreas(*model, data);
  return model;
}

CandyLevelModelData& CandyLevelModelFactory::CreateDrops(CandyLevelModelData& levelModel,
                                                         const CandyLevelData& levelData) {
  auto* const drops = FindRole<I_DropMaker>();
  if (!drops) return levelModel;
  for (const bool random : {false, true}) {
    for (const MyBoardItemSquareData& entry : levelData.squaresItem) {
      if (entry.squareType == SquareEnum::None || !entry.dropItemData) continue;
      const DropItemType type = entry.dropItemData->dropType;
      if ((type == DropItemType::RandomDropColor) == random) drops->CreateDropCandyModel(SquareOf(entry), type, true);
    }
  }
  return levelModel;
}

CandyLevelModelData& CandyLevelModelFactory::CreateObstaclesModel(CandyLevelModelData& candyLevelModel,
                                                                  const CandyLevelData& candyLevelData) {
  for (const MyBoardItemSquareData& entry : candyLevelData.squaresItem) {
    if (entry.squareType == SquareEnum::None) continue;
    for (const BoardCandyObstacleItemData& obstacle : entry.obstaclesItemData)
      AddObstacle(candyLevelModel, SquareOf(entry), obstacle.obstacleType);
  }
  if (!candyLevelModel.breakableRopes.empty()) FindRole<I_BreakableRopes>()->InjectBreakableRopeChecker();
  if (!candyLevelModel.ropeItemModel.empty()) FindRole<I_Ropes>()->InjectRopeChecker();
  if (auto* const blocks = FindRole<I_BlockMaker>()) AddBlocks(candyLevelModel, candyLevelData, *blocks);
  return candyLevelModel;
}

bool CandyLevelModelFactory::CheckIceAt(ObstacleItemType type) { return Obstacles::CheckIsIceLayer(type); }

bool CandyLevelModelFactory::CheckBreakableRope(ObstacleItemType type) { return Obstacles::CheckIsBreakableRope(type); }

bool CandyLevelModelFactory::CheckRopeAt(ObstacleItemType type) { return Obstacles::CheckIsRope(type); }

bool CandyLevelModelFactory::CheckBackCarpetAt(ObstacleItemType type) { return type == ObstacleItemType::BackCarpet; }

bool CandyLevelModelFactory::ChickenFlyBird(ObstacleItemType type) {
  return type == ObstacleItemType::ChickenFlyBird1 || type == ObstacleItemType::ChickenFlyBird2;
}

DropItemType CandyLevelModelFactory::GetDropTypeOfTargetItemType(Match3TargetItemEnum goal) {
  const auto color = DropItemType(goal);
  return CandyDropItemTypeExtensions::CheckColorAt(color) ? color : DropItemType::None;
}
