#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "engine/objects/Enum.h"
#include "game/minigames/tilematch/levels/ElementPosition.h"

class Reading;

namespace tilematch {

NAMED_ENUM(TileEffectType, None, Unknown, Crate, Ice, Link);

struct CellData {
  bool IsFilled = false;
  TileEffectType Effect = TileEffectType::None;
};

// A row of cells. In the level file it is a text: "." is an empty cell, "#" a tile, and "?", "C", "I" and "L" are tiles
// with the four effects.
struct LayerRow {
  void Read(const Json::Node& node, Reading& reading);
  Json::Node Write() const;

  int AmountOfCells() const { return int(cells.size()); }
  const CellData* GetCell(int i) const { return i >= 0 && i < AmountOfCells() ? &cells[i] : nullptr; }
  int GetAmountOfFilledCells() const;

  std::vector<CellData> cells;
};

struct LayerSize {
  int width = 0;
  int height = 0;
};

// Row 0 is the lowest on the screen.
struct Layer {
  static void Describe(Description<Layer>& type) { type.Field("rows", &Layer::rows); }

  int AmountOfRows() const { return int(rows.size()); }
  const LayerRow* GetRow(int i) const { return i >= 0 && i < AmountOfRows() ? &rows[i] : nullptr; }
  LayerSize Size() const { return {rows.empty() ? 0 : rows[0].AmountOfCells(), AmountOfRows()}; }
  int GetAmountOfFilledCells() const;

  std::vector<LayerRow> rows;
};

// The drawing of a level. Its layers run from the top to the bottom. Their sizes alternate: the bottom layer and every
// second one above it have the "even" size, the others the "odd" size.
struct LevelData {
  static void Describe(Description<LevelData>& type);

  int AmountOfLayers() const { return int(layers.size()); }
  const Layer* GetLayer(int i) const { return i >= 0 && i < AmountOfLayers() ? &layers[i] : nullptr; }
  // Returns an empty cell if the level has none at this position.
  CellData CellAt(ElementPosition position) const;
  int GetAmountOfFilledCells() const;

  LayerSize EvenLayerSize() const { return layers.back().Size(); }
  LayerSize OddLayerSize() const { return layers[std::max(AmountOfLayers() - 2, 0)].Size(); }
  LayerSize SizeOfLayer(int layer) const {
    return (AmountOfLayers() - 1 - layer) % 2 == 0 ? EvenLayerSize() : OddLayerSize();
  }
  bool IsEvenLayerBigger() const { return EvenLayerSize().width > OddLayerSize().width; }

  // These two are for level designers: how many matches the level has, and how many of them there are for each kind of
  // tile.
  int SetsAmount() const { return GetAmountOfFilledCells() / 3; }
  float Difficulty() const;

  std::vector<Layer> layers;
  int bottomLayerWidth = 10;
  int bottomLayerHeight = 10;
  bool useInRandomizer = false;
  int elementsPerLevel = 8;
  int coinsReward = 20;
  std::string editorNote;
};

// The tiles of a level that is always the same, such as the tutorial's.
struct PreloadedLevelData {
  struct Tile {
    static void Describe(Description<Tile>& type);

    ElementPosition elementPosition;
    int tileID = 0;
    TileEffectType effectType = TileEffectType::None;
  };

  static void Describe(Description<PreloadedLevelData>& type) { type.Field("tiles", &PreloadedLevelData::tiles); }

  std::vector<Tile> tiles;
};

}  // namespace tilematch
