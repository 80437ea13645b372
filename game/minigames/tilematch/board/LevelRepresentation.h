#pragma once

#include <vector>

#include "engine/objects/Ref.h"
#include "game/minigames/tilematch/board/LayersMatrix.h"
#include "game/minigames/tilematch/levels/ElementPosition.h"
#include "game/minigames/tilematch/levels/LevelData.h"

class GameObject;

namespace tilematch {

class TileBehavior;
struct TileData;

// The tiles on the board. Knows which of them are free, because no other tile covers them.
class LevelRepresentation {
 public:
  using TileList = std::vector<Ref<TileBehavior>>;

  LevelRepresentation(const LevelData& level, GameObject& parent);

  // Fills the board with random kinds of tiles. Begins with the top layer, and puts three tiles of a kind into nearby
  // layers.
  void SpawnObjects(const std::vector<TileData*>& availableTiles);
  void SpawnObjects(const PreloadedLevelData& preloadedLevelData);
  // Removes the board. Tiles that are in the dock stay there.
  void Clear();

  bool IsTileUnconcealed(ElementPosition position) const;
  void UpdateStates(bool animate);
  void UpdateLayerStates(int layerId);
  // After these two, call UpdateStates: they don't work out again which tiles are free.
  void AddObject(TileBehavior& tile);
  void RemoveObject(TileBehavior& tile);
  // Call this after tiles have been given other positions.
  void RelinkTiles();

  const TileList& Tiles() const { return tiles; }
  const LayersMatrix& Layers() const { return layers; }
  // Returns the tiles in the order in which they are drawn, from the back to the front.
  TileList GetSortedTiles() const;
  TileBehavior* GetTile(ElementPosition position) const;
  bool IsTileExists(ElementPosition position) const { return GetTile(position) != nullptr; }
  bool IsThereAnyTilesOnLayer(int layerId) const;

 private:
  std::vector<TileData*> PrepareInitialTiles(const std::vector<TileData*>& availableTiles) const;
  std::vector<ElementPosition> FilledCells() const;
  void SpawnTile(TileData& tileData, ElementPosition position);
  void ApplyEffect(ElementPosition position, TileEffectType type) const;
  Ref<TileBehavior>& CellOf(const TileBehavior& tile);

  const LevelData& level;
  LayersMatrix layers;
  TileList tiles;
};

}  // namespace tilematch
