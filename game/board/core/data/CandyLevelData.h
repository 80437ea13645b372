#pragma once

#include <string>
#include <vector>

#include "game/board/core/data/DropCandyItemSet.h"
#include "game/board/core/data/Match3BoardItemsLimitData.h"
#include "game/board/core/data/Match3DropTargetItemData.h"
#include "game/board/core/data/MyBoardItemSquareData.h"
#include "game/board/core/data/SquareGroupBlockData.h"
#include "game/board/core/data/TutorialBaseData.h"

enum class Match3BoosterType;

template <class T>
class Description;

struct MyCandyPortalData {
  static void Describe(Description<MyCandyPortalData>& type);
  void SetInPosition(int x, int y);
  void SetOutPosition(int x, int y);

  int inX = 0;
  int inY = 0;
  int outX = 0;
  int outY = 0;
};

// One end of a conveyor belt. The two ends with the same index are joined: what leaves the belt at one comes back at
// the other.
struct TransporterObstaclePortalData {
  static void Describe(Description<TransporterObstaclePortalData>& type);

  int index = 0;
  int x = 0;
  int y = 0;
};

// An area of a level that is played in parts. It reaches from its bottom left square to its top right one.
struct MultiBoardBaseData {
  static void Describe(Description<MultiBoardBaseData>& type);
  void SetIndex(int value) { index = value; }
  void SetStartPosition(int inX, int inY) { startX = inX, startY = inY; }
  void SetEndPosition(int outX, int outY) { endX = outX, endY = outY; }
  void SetSeperated(bool value) { isSeparated = value; }
  bool Contains(int col, int row) const { return col >= startX && col <= endX && row >= startY && row <= endY; }

  int index = 0;
  int startX = 0;
  int startY = 0;
  int endX = 0;
  int endY = 0;
  bool isSeparated = false;
};

// A level as its author made it. The fields have the same names as the keys of a level file. LevelFile reads and checks
// these files.
struct CandyLevelData {
  static void Describe(Description<CandyLevelData>& type);

  // Resets all fields except the name.
  void Clean();
  const std::string& GetNameOfThisLevel() const { return name; }
  MyBoardItemSquareData& GetBlock(int row, int col) { return squaresItem.at(row * boardWidth + col); }

  // These five help to make levels. The first sets the coordinates of each square to those that belong to its place in
  // the list. The second puts a random colour on every square. The others log what the level contains.
  void ModifyBoardDataAccordingToGridWidthAndGridHeight();
  void SetAllBaseBoard();
  void PrintAllObstaclesItem() const;
  void PrintTotalDropItemTypeObstacles() const;
  void PrintPatternItemData() const;

  std::string name{};  // the last part of the file's path; no key of the file
  int boardWidth = 0;
  int boardHeight = 0;
  DropCandyItemSet numberOfDrop{};
  int totalMoves = 0;
  int rewardStar = 1;
  int randomItem = 0;
  int activeBoostersAt = 0;  // the boosters are placed after this many moves; 0: at the start
  Match3BoardItemsLimitData limitBoardItemData{};
  int bgId = 0;
  std::vector<Match3DropTargetItemData> targetItems{};
  std::vector<MyBoardItemSquareData> squaresItem{};  // row by row, from the bottom left square on
  std::vector<ChocoKulfiItemData> ChocoKulfis{};
  std::vector<SquareGroupBlockData> squareGroupBlocks{};
  std::vector<MyCandyPortalData> candyPortalData{};
  std::vector<CandyCollectorBlockData> candyCollectorBlockData{};
  std::vector<::IceFreezerBlockData> IceFreezerBlockData{};
  std::vector<WoodCutterBlockData> WoodCutterBlocks{};
  std::vector<BlueCartoonBlockData> BlueCartoonBlocks{};
  std::vector<PillerBalloonBlockData> PillerBalloonBlocks{};
  std::vector<TutorialBaseData> tutorialBaseData{};
  std::vector<ChocolateBlockItemData> chocolateBlockItem{};
  std::vector<ChocoKulfiBucketData> ChocoKulfiBuckets{};
  std::vector<SuperRocketData> superRocket{};
  std::vector<TransporterObstaclePortalData> transporterObstaclePortals{};
  int tutorialMaxLevelNumber = 0;  // players from this level on see no tutorials; 0: all see them
  std::vector<MultiBoardBaseData> multiBoardBase{};
  std::vector<Match3BoosterType> disabledBoosterTypes{};
};
