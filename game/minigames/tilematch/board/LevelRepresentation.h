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

// The tiles that are on the board, and which of them lie free.
class LevelRepresentation {
 public:
  using TileList = std::vector<Ref<TileBehavior>>;

  LevelRepresentation(const LevelData& level, GameObject& parent);

  // Deals the kinds in triples, each near the top of what is still empty.
  void SpawnObjects(const std::vector<TileData*>& availableTiles);
  void SpawnObjects(const PreloadedLevelData& preloadedLevelData);
  // Tiles that are in the dock live on.
  void Clear();

  bool IsTileUnconcealed(ElementPosition position) const;
  void UpdateStates(bool animate);
  void UpdateLayerStates(int layerId);
  // AddObject and RemoveObject refresh no states.
  void AddObject(TileBehavior& tile);
  void RemoveObject(TileBehavior& tile);
  // After tiles have been given other positions.
  void RelinkTiles();

  const TileList& Tiles() const { return tiles; }
  const LayersMatrix& Layers() const { return layers; }
  // From the back to the front.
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
