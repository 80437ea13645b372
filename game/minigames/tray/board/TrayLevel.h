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

// A tile that is to be created.
struct ItemTileData {
  int floorIndex = 0;
  // From 1, over all floors.
  int indexOnMap = 0;
  TileCell posTile;
  TileMatchItemData itemData = {};
};

// The settings of the score bar.
struct ConfigLevelGame {
  static constexpr float scoreInterval_Decrease = 1;
  static constexpr float scoreInterval_Increase = 3;
  static void Describe(Description<ConfigLevelGame>& type);

  // Seconds after a match before the score drains.
  float timeA = 5;
  std::vector<float> listScrore_Stars{0, 25, 50, 75};
  // Carried with the level; no rule reads them.
  std::vector<int> listRewards_CoinValue{2, 1, 2, 3};
  std::vector<int> listXReward_Value{2, 3, 4, 5};
  std::vector<int> listXReward_Percent{50, 20, 20, 10};
};

struct TrayFloor {
  static void Describe(Description<TrayFloor>& type);

  // In cells.
  Vec2 offset;
  std::vector<std::array<int, 2>> cells;
};

// The record "DM_Level/Level<number>".
struct TrayLevel {
  static void Describe(Description<TrayLevel>& type);

  ConfigLevelGame configLevelGame;
  // The numbers of the faces, from 1.
  std::vector<int> listItemDataOnMaps;
  // The bottom one first.
  std::vector<TrayFloor> listTileMaps;
};
