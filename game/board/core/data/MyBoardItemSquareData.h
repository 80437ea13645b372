#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/board/core/kinds/CandySpawnPatternEnumTypes.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/kinds/SquareEnum.h"

enum class ObstacleItemType;

template <class T>
class Description;

struct DropCandyItemData {
  static void Describe(Description<DropCandyItemData>& type);

  DropItemType dropType{};
};

struct BoardCandyObstacleItemData {
  static void Describe(Description<BoardCandyObstacleItemData>& type);

  ObstacleItemType obstacleType{};
};

struct CandySpawnPatternItem {
  static void Describe(Description<CandySpawnPatternItem>& type);

  DropItemType dropItemType = DropItemType::RandomDropColor;
  ObstacleItemType obstacleItemType{};
};

// The items that a spawn square or a cream machine releases one after the other. With `isGenerator`, there is a machine
// above the spawn square. It shows which special items it can release, such as power-ups.
struct CandySpawnPatternTypeData {
  static void Describe(Description<CandySpawnPatternTypeData>& type);

  CandySpawnPatternEnumTypes CandyPatterntype{};
  std::vector<CandySpawnPatternItem> patternItems{};
  bool isImmediateSpawnAvailable = false;
  bool isGenerator = false;
};

// One square of a level file.
struct MyBoardItemSquareData {
  static void Describe(Description<MyBoardItemSquareData>& type);
  // Returns, for example, "[2,5] Base RedColor".
  std::string ToString() const;

  int x = 0;
  int y = 0;
  SquareEnum squareType{};
  std::optional<DropCandyItemData> dropItemData{};
  std::vector<BoardCandyObstacleItemData> obstaclesItemData{};
  bool spawn = false;
  bool exitPoint = false;
  bool disableShuffle = false;
  bool disableYellowJellySpread = false;
  bool disableCreamMachine = false;
  bool disableCake = false;
  bool disableLadybug = false;
  bool balloonSpawnPoint = false;
  bool highMissilePriority = false;
  int rotationValue = 0;
  std::optional<CandySpawnPatternTypeData> spawnPattern{};
};
