#include "game/board/core/data/CandyLevelData.h"

#include "engine/files/Assets.h"
#include "engine/objects/Description.h"
#include "engine/objects/Log.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/core/items/Match3BoosterType.h"

CHECK_CONTENT("collections/ScriptableLevels/0-999/", CandyLevelData);

void MyCandyPortalData::Describe(Description<MyCandyPortalData>& type) {
  type.Field("inX", &MyCandyPortalData::inX)
      .Field("inY", &MyCandyPortalData::inY)
      .Field("outX", &MyCandyPortalData::outX)
      .Field("outY", &MyCandyPortalData::outY);
}

void TransporterObstaclePortalData::Describe(Description<TransporterObstaclePortalData>& type) {
  type.Field("index", &TransporterObstaclePortalData::index)
      .Field("x", &TransporterObstaclePortalData::x)
      .Field("y", &TransporterObstaclePortalData::y);
}

void MultiBoardBaseData::Describe(Description<MultiBoardBaseData>& type) {
  type.Field("index", &MultiBoardBaseData::index)
      .Field("startX", &MultiBoardBaseData::startX)
      .Field("startY", &MultiBoardBaseData::startY)
      .Field("endX", &MultiBoardBaseData::endX)
      .Field("endY", &MultiBoardBaseData::endY)
      .Field("isSeparated", &MultiBoardBaseData::isSeparated);
}

void CandyLevelData::Describe(Description<CandyLevelData>& type) {
  type.Field("boardWidth", &CandyLevelData::boardWidth)
      .Field("boardHeight", &CandyLevelData::boardHeight)
      .Field("numberOfDrop", &CandyLevelData::numberOfDrop)
      .Field("totalMoves", &CandyLevelData::totalMoves)
      .Field("rewardStar", &CandyLevelData::rewardStar)
      .Field("randomItem", &CandyLevelData::randomItem)
      .Field("activeBoostersAt", &CandyLevelData::activeBoostersAt)
      .Field("limitBoardItemData", &CandyLevelData::limitBoardItemData)
      .Field("bgId", &CandyLevelData::bgId)
      .Field("targetItems", &CandyLevelData::targetItems)
      .Field("squaresItem", &CandyLevelData::squaresItem)
      .Field("ChocoKulfis", &CandyLevelData::ChocoKulfis)
      .Field("squareGroupBlocks", &CandyLevelData::squareGroupBlocks)
      .Field("candyPortalData", &CandyLevelData::candyPortalData)
      .Field("candyCollectorBlockData", &CandyLevelData::candyCollectorBlockData)
      .Field("IceFreezerBlockData", &CandyLevelData::IceFreezerBlockData)
      .Field("WoodCutterBlocks", &CandyLevelData::WoodCutterBlocks)
      .Field("BlueCartoonBlocks", &CandyLevelData::BlueCartoonBlocks)
      .Field("PillerBalloonBlocks", &CandyLevelData::PillerBalloonBlocks)
      .Field("tutorialBaseData", &CandyLevelData::tutorialBaseData)
      .Field("chocolateBlockItem", &CandyLevelData::chocolateBlockItem)
      .Field("ChocoKulfiBuckets", &CandyLevelData::ChocoKulfiBuckets)
      .Field("superRocket", &CandyLevelData::superRocket)
      .Field("transporterObstaclePortals", &CandyLevelData::transporterObstaclePortals)
      .Field("tutorialMaxLevelNumber", &CandyLevelData::tutorialMaxLevelNumber)
      .Field("multiBoardBase", &CandyLevelData::multiBoardBase)
      .Field("disabledBoosterTypes", &CandyLevelData::disabledBoosterTypes);
}

void CandyLevelData::Clean() { *this = CandyLevelData{.name = name}; }

void CandyLevelData::ModifyBoardDataAccordingToGridWidthAndGridHeight() {
  for (int row = 0; row < boardHeight; ++row) {
    for (int col = 0; col < boardWidth; ++col) {
      MyBoardItemSquareData& square = GetBlock(row, col);
      square.x = col;
      square.y = row;
    }
  }
}

void CandyLevelData::SetAllBaseBoard() {
  for (MyBoardItemSquareData& square : squaresItem)
    square.dropItemData = DropCandyItemData{DropItemType::RandomDropColor};
}

void CandyLevelData::PrintAllObstaclesItem() const {
  for (size_t i = 0; i < squaresItem.size(); ++i) {
    for (const auto& obstacle : squaresItem[i].obstaclesItemData)
      Log::Info("Squ : ", i, " - ", EnumName(obstacle.obstacleType));
  }
}

void CandyLevelData::PrintTotalDropItemTypeObstacles() const {
  for (size_t i = 0; i < squaresItem.size(); ++i) {
    const MyBoardItemSquareData& square = squaresItem[i];
    if (square.squareType == SquareEnum::None || !square.dropItemData) continue;
    const DropItemType piece = square.dropItemData->dropType;
    for (const Match3DropTargetItemData& goal : targetItems) {
      if (int(goal.type) == int(piece)) Log::Info("Squ : ", i, " - ", EnumName(piece));
    }
  }
}

void CandyLevelData::PrintPatternItemData() const {
  for (size_t i = 0; i < squaresItem.size(); ++i) {
    const auto& pattern = squaresItem[i].spawnPattern;
    if (pattern && !pattern->patternItems.empty()) Log::Error("index :  ", i, "  has spawn pattern");
  }
}

void MyCandyPortalData::SetInPosition(int x, int y) {
  inX = x;
  inY = y;
}

void MyCandyPortalData::SetOutPosition(int x, int y) {
  outX = x;
  outY = y;
}
