/*
 * Holds the tiles of a level twice: in a flat list for loops over all tiles, and in one grid per
 * layer for lookups by cell. AddObject, RemoveObject and RelinkTiles keep the two in step, and
 * each reads the cell from the tile itself. Spawning places all tiles first and adds effects in a
 * second pass. Whether a tile is free is worked out from the grids above it and then stored in the
 * tile, so it must be refreshed after the board changes.
 */
#include "game/minigames/tilematch/board/LevelRepresentation.h"

#include <algorithm>
#include <array>
#include <map>
#include <utility>

#include "engine/json/Format.h"
#include "engine/math/Vec.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "game/minigames/kit/helpers/CoreExtensions.h"
#include "game/minigames/kit/pool/PoolManager.h"
#include "game/minigames/kit/pool/PoolSettings.h"
#include "game/minigames/tilematch/board/LevelScaler.h"
#include "game/minigames/tilematch/board/TileBehavior.h"
#include "game/minigames/tilematch/board/TileEffect.h"
#include "game/minigames/tilematch/flow/LevelController.h"
#include "game/minigames/tilematch/levels/LevelDatabase.h"

namespace tilematch {

namespace {

using Cells = std::vector<ElementPosition>;

ElementPosition TakeCell(Cells& cells, size_t index) {
  const ElementPosition cell = cells[index];
  // Erasing keeps the order of the rest, and TakeAnchor depends on it. Swapping with the last cell
  // would break the sorting by layer.
  cells.erase(cells.begin() + std::ptrdiff_t(index));
  return cell;
}

// Takes a random cell of the top layer that still has cells in the list. The list is sorted by layer, the top one
// first.
ElementPosition TakeAnchor(Cells& cells) {
  return TakeCell(cells,
                  Random::Range(0, int(std::ranges::count(cells, cells.front().LayerId, &ElementPosition::LayerId))));
}

ElementPosition TakeCellNear(Cells& cells, int anchorLayer) {
  // With an anchor on layer 2, cells on layers 2, 3 and 4 weigh 3, 2 and 1, and deeper ones 0. No
  // cell above the anchor is left, because the anchor comes from the top remaining layer.
  const auto weight = [=](ElementPosition cell) { return float(std::max(0, anchorLayer - cell.LayerId + 3)); };
  float sum = 0;
  for (const ElementPosition cell : cells) sum += weight(cell);
  float left = Random::Range(0.0f, sum);
  // Walks on until the weights have used up the random value. For weights 3, 2, 1 and a value of
  // 4, 1 is left after the first cell, so the second is taken. If all weights are 0, the first
  // cell is taken.
  size_t index = 0;
  while (index + 1 < cells.size() && (left -= weight(cells[index])) > 0) ++index;
  return TakeCell(cells, index);
}

}  // namespace

// Only a reference to the level is kept, so the level data must outlive this object.
LevelRepresentation::LevelRepresentation(const LevelData& level, GameObject& parent) : level(level) {
  for (int layer = 0; layer < level.AmountOfLayers(); ++layer) {
    layers.emplace_back(level.SizeOfLayer(layer), GameObject::Create(Format("Layer {0:00}", layer), &parent));
  }
}

void LevelRepresentation::SpawnObjects(const std::vector<TileData*>& availableTiles) {
  Cells cells = FilledCells();
  // Each kind fills up to three cells. With 10 filled cells there are four kinds, and the last one
  // gets a single cell.
  for (TileData* const kind : PrepareInitialTiles(availableTiles)) {
    if (cells.empty()) break;
    const ElementPosition anchor = TakeAnchor(cells);
    SpawnTile(*kind, anchor);
    for (int i = 0; i < 2 && !cells.empty(); ++i) SpawnTile(*kind, TakeCellNear(cells, anchor.LayerId));
  }
  // Add the effects only now that all tiles exist. Otherwise a link wouldn't find its neighbours.
  for (const Ref<TileBehavior>& tile : tiles)
    ApplyEffect(tile->GetElementPosition(), level.CellAt(tile->GetElementPosition()).Effect);
}

void LevelRepresentation::SpawnObjects(const PreloadedLevelData& preloadedLevelData) {
  for (const PreloadedLevelData::Tile& tile : preloadedLevelData.tiles) {
    // Tiles with an id that the database doesn't know are skipped. ApplyEffect then finds their
    // cells empty and does nothing.
    if (TileData* const kind = LevelController::Database().GetTile(tile.tileID)) SpawnTile(*kind, tile.elementPosition);
  }
  for (const PreloadedLevelData::Tile& tile : preloadedLevelData.tiles)
    ApplyEffect(tile.elementPosition, tile.effectType);
}

void LevelRepresentation::Clear() {
  // The list is emptied before the loop, so a RemoveObject call during the clearing can't change
  // the list being walked.
  for (TileBehavior* const tile : std::exchange(tiles, {})) {
    if (tile) tile->Clear();
  }
  for (const LayerGrid& layer : std::exchange(layers, {})) {
    // What still hangs under the layer now must get another parent before the layer is destroyed.
    for (GameObject* const inDock : layer.LayerObject().Children()) inDock->SetParent(PoolManager::ObjectsContainer());
    layer.LayerObject().Destroy();
  }
}

bool LevelRepresentation::IsTileUnconcealed(ElementPosition position) const {
  const auto [x, y, own] = position;
  // Layer 0 has nothing above it, so its tiles are free at once.
  for (int upper = own - 1; upper >= 0; --upper) {
    const LayerGrid& above = layers[upper];
    // Every second layer has its cells at the same places, so only one of them can cover this tile. The layers in
    // between are shifted by half a cell, so four of their cells can.
    const int step = (own - upper) % 2 == 0 ? 0 : above.Width() > layers[own].Width() ? 1 : -1;
    // For the tile at (2, 3), a wider layer above is checked at x 2 and 3, y 3 and 4, any other
    // shifted layer at x 1 and 2, y 2 and 3. With step 0 all four lookups hit the same cell. Find
    // returns null outside the layer, so edges need no extra check.
    if (above.Find(x, y) || above.Find(x + step, y) || above.Find(x, y + step) || above.Find(x + step, y + step))
      return false;
  }
  return true;
}

void LevelRepresentation::UpdateStates(bool animate) {
  for (TileBehavior* const tile : tiles) tile->SetState(IsTileUnconcealed(tile->GetElementPosition()), animate);
}

void LevelRepresentation::UpdateLayerStates(int layerId) {
  for (TileBehavior* const tile : tiles) {
    if (tile->LayerID() == layerId) tile->SetState(IsTileUnconcealed(tile->GetElementPosition()));
  }
}

void LevelRepresentation::AddObject(TileBehavior& tile) { CellOf(tile) = tiles.emplace_back(&tile); }

void LevelRepresentation::RemoveObject(TileBehavior& tile) {
  // The cell is cleared only if the tile was in the list. Otherwise a second removal could wipe
  // out another tile that has taken the cell since.
  if (std::erase(tiles, &tile)) CellOf(tile) = nullptr;
}

void LevelRepresentation::RelinkTiles() {
  // All cells are emptied before any is filled. Moving tiles one by one could erase a tile that
  // has just entered another's old cell.
  for (LayerGrid& layer : layers) layer.EmptyCells();
  for (TileBehavior* const tile : tiles) CellOf(*tile) = tile;
  UpdateStates(true);
}

LevelRepresentation::TileList LevelRepresentation::GetSortedTiles() const {
  TileList sorted = tiles;
  std::ranges::sort(sorted, {}, [](const TileBehavior* tile) {
    const ElementPosition cell = tile->GetElementPosition();
    // Compared from left to right: the highest layer id comes first, then the highest row, then
    // the lowest column.
    return std::array{-cell.LayerId, -cell.Y, cell.X};
  });
  return sorted;
}

TileBehavior* LevelRepresentation::GetTile(ElementPosition position) const {
  return position.LayerId >= 0 && position.LayerId < std::ssize(layers)
             ? layers[position.LayerId].Find(position.X, position.Y)
             : nullptr;
}

bool LevelRepresentation::IsThereAnyTilesOnLayer(int layerId) const {
  return std::ranges::any_of(tiles, [=](const TileBehavior* tile) { return tile->LayerID() == layerId; });
}

// Chooses a kind for every three tiles. All kinds come about equally often.
std::vector<TileData*> LevelRepresentation::PrepareInitialTiles(const std::vector<TileData*>& availableTiles) const {
  std::map<TileData*, int> count;
  int maxCount = 1;
  std::vector<TileData*> kinds;
  for (int left = level.GetAmountOfFilledCells(); left > 0 && !availableTiles.empty(); left -= 3) {
    TileData* chosen = CoreExtensions::GetRandomItem(availableTiles);
    if (!count.emplace(chosen, 1).second) {
      for (TileData* const kind : availableTiles) {
        // A kind that was drawn before gives way to another one that is new or has a count below
        // the highest. The last match in the list wins, and without a match the drawn kind stays.
        if (kind != chosen && (count.emplace(kind, 1).second || count[kind] < maxCount)) chosen = kind;
      }
      maxCount = std::max(maxCount, ++count[chosen]);
    }
    kinds.push_back(chosen);
  }
  // SpawnObjects hands out the kinds from the top layer down, so their order decides how deep each
  // one lies.
  CoreExtensions::Shuffle(kinds);
  return kinds;
}

std::vector<ElementPosition> LevelRepresentation::FilledCells() const {
  Cells cells;
  // TakeAnchor needs this order, with layer 0 first.
  for (int layer = 0; layer < std::ssize(layers); ++layer) {
    for (int y = layers[layer].Height() - 1; y >= 0; --y) {
      for (int x = 0; x < layers[layer].Width(); ++x) {
        if (level.CellAt({x, y, layer}).IsFilled) cells.push_back({x, y, layer});
      }
    }
  }
  return cells;
}

void LevelRepresentation::SpawnTile(TileData& tileData, ElementPosition position) {
  const PooledObjectSettings place{.localPosition = LevelScaler::GetPosition(position),
                                   .localScale = Vec3::All(1),
                                   .parrent = &layers.at(position.LayerId).LayerObject()};
  TileBehavior& tile = *tileData.pool.GetPooledObject(place)->Get<TileBehavior>();
  // This must come before AddObject, which asks the tile for its cell.
  tile.Initialise(tileData, position);
  tile.SetScale(LevelScaler::TileSize());
  AddObject(tile);
  // Sees only the tiles spawned so far. A covering tile that comes later doesn't correct this
  // state, so the states need another update once the board is full.
  tile.SetState(IsTileUnconcealed(position), false);
}

void LevelRepresentation::ApplyEffect(ElementPosition position, TileEffectType type) const {
  TileEffect* const sample = LevelController::GetTileEffect(type);
  if (sample && IsTileExists(position)) sample->ApplyEffect(*GetTile(position));
}

Ref<TileBehavior>& LevelRepresentation::CellOf(const TileBehavior& tile) {
  return layers.at(tile.LayerID()).At(tile.GetElementPosition().X, tile.GetElementPosition().Y);
}

}  // namespace tilematch
