#pragma once

#include <array>
#include <vector>

#include "engine/math/Vec.h"
#include "game/minigames/tray/Config.h"

template <class T>
class Description;

// A kind of tile.
struct TileMatchItemData {
  bool operator==(const TileMatchItemData&) const = default;

  Config::ITEM_TYPE itemType = Config::ITEM_TYPE::ITEM_1;
};

// Column and row on a floor.
struct TileCell {
  int x = 0;
  int y = 0;
};

// A tile that is to be created on the board.
struct ItemTileData {
  int floorIndex = 0;
  // The number of the tile, from 1. It counts through all floors.
  int indexOnMap = 0;
  TileCell posTile;
  TileMatchItemData itemData = {};
};

// The settings of the score bar.
struct ConfigLevelGame {
  static constexpr float scoreInterval_Decrease = 1;
  static constexpr float scoreInterval_Increase = 3;
  static void Describe(Description<ConfigLevelGame>& type);

  // After a match, the score stays for this many seconds. Then it falls.
  float timeA = 5;
  std::vector<float> listScrore_Stars{0, 25, 50, 75};
  // These three are stored with the level, but the game doesn't use them.
  std::vector<int> listRewards_CoinValue{2, 1, 2, 3};
  std::vector<int> listXReward_Value{2, 3, 4, 5};
  std::vector<int> listXReward_Percent{50, 20, 20, 10};
};

struct TrayFloor {
  static void Describe(Description<TrayFloor>& type);

  // In cells, relative to the middle of the board.
  Vec2 offset;
  std::vector<std::array<int, 2>> cells;
};

// A level of the tray game. Level 12 is stored as "DM_Level/Level12".
struct TrayLevel {
  static void Describe(Description<TrayLevel>& type);

  ConfigLevelGame configLevelGame;
  // The faces that the level uses. They are numbered from 1.
  std::vector<int> listItemDataOnMaps;
  // The floors, from the bottom to the top.
  std::vector<TrayFloor> listTileMaps;
};
