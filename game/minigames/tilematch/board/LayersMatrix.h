#pragma once

#include <algorithm>
#include <vector>

#include "engine/objects/Ref.h"
#include "game/minigames/tilematch/levels/LevelData.h"

class GameObject;

namespace tilematch {

class TileBehavior;

// One layer of the board, with the tile in each cell.
class LayerGrid {
 public:
  LayerGrid(LayerSize size, GameObject& layerObject)
      : size(size), grid(size.width * size.height), layerObject(&layerObject) {}

  int Width() const { return size.width; }
  int Height() const { return size.height; }
  bool Contains(int x, int y) const { return x >= 0 && x < Width() && y >= 0 && y < Height(); }
  // The cell must be inside the layer.
  Ref<TileBehavior>& At(int x, int y) { return grid.at(y * Width() + x); }
  // Returns null if the cell is empty or outside the layer.
  TileBehavior* Find(int x, int y) const { return Contains(x, y) ? grid[y * Width() + x].Get() : nullptr; }
  void EmptyCells() { std::ranges::fill(grid, nullptr); }
  GameObject& LayerObject() const { return *layerObject; }

 private:
  LayerSize size;
  std::vector<Ref<TileBehavior>> grid;
  Ref<GameObject> layerObject;
};

// The index is the layer's id. 0 is the top layer.
using LayersMatrix = std::vector<LayerGrid>;

}  // namespace tilematch
