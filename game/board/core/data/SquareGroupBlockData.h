#pragma once

#include "game/board/core/data/MyBoardItemSquareData.h"
#include "game/board/core/kinds/SquareGroupBlockType.h"

enum class Match3TargetItemEnum;

template <class T>
class Description;

// A block that covers several squares, of a kind without a record of its own below. `x` and `y` are its top left
// square.
struct SquareGroupBlockData {
  static void Describe(Description<SquareGroupBlockData>& type);
  // Returns, for example, "[2,5] HenBlock".
  std::string ToString() const;

  int x = 0;
  int y = 0;
  ::SquareGroupBlockType SquareGroupBlockType{};
  int itemAmount = 0;
  std::vector<int> secondaryItemsAmount{};
  std::vector<DropItemType> dropTypes{};
  std::optional<CandySpawnPatternTypeData> spawnPatternData{};
};

// A block that collects pieces. The primary position is its top left square, the secondary position its bottom right
// one.
struct CandyCollectorBlockData {
  static void Describe(Description<CandyCollectorBlockData>& type);
  void SetPrimaryPosition(int x, int y);
  void SetSecondaryPosition(int x, int y);
  // Returns width and height in squares.
  std::pair<int, int> GetSize() const { return {secondaryX - primaryX + 1, primaryY - secondaryY + 1}; }

  int primaryX = 0;
  int primaryY = 0;
  int secondaryX = 0;
  int secondaryY = 0;
  Match3TargetItemEnum targetType{};
  int amount = 0;
};

struct IceFreezerBlockData {
  static void Describe(Description<IceFreezerBlockData>& type);

  int x = 0;
  int y = 0;
  int itemAmount = 0;
};

struct WoodCutterBlockData {
  static void Describe(Description<WoodCutterBlockData>& type);
  // Returns, for example, "[2,4] Right -- 3".
  std::string ToString() const;

  int x = 0;
  int y = 0;
  int CutterLength = 0;
  BlockDirection Direction{};
};

struct BlueCartoonBlockData {
  static void Describe(Description<BlueCartoonBlockData>& type);
  std::string ToString() const;

  int x = 0;
  int y = 0;
  int BlueCartoonLength = 0;
  BlockDirection Direction{};
};

struct PillerBalloonBlockData {
  static void Describe(Description<PillerBalloonBlockData>& type);
  std::string ToString() const;

  int x = 0;
  int y = 0;
  int PillerLength = 0;
  BlockDirection Direction{};
};

struct ChocolateBlockItemData {
  static void Describe(Description<ChocolateBlockItemData>& type);

  int positionX = 0;
  int positionY = 0;
  ChocolateType cakeType{};
  int itemAmount = 0;
};

struct ChocoKulfiBucketData {
  static void Describe(Description<ChocoKulfiBucketData>& type);

  int positionX = 0;
  int positionY = 0;
  int itemAmount = 0;
  int durability = 0;
};

// A lolly that lies under the ice on the floor.
struct ChocoKulfiItemData {
  static void Describe(Description<ChocoKulfiItemData>& type);

  int x = 0;
  int y = 0;
  ChocoKulfiEnum ChocoKulfiType{};
};

// Level files may contain this record, but the game builds nothing from it.
struct SuperRocketData {
  static void Describe(Description<SuperRocketData>& type);

  int mainX = 0;
  int mainY = 0;
  Match3TargetItemEnum targetItemType{};
  int value = 0;
  int index = 0;
  SuperRocketDirection superRocketType{};
};
