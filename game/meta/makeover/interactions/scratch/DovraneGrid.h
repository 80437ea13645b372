#pragma once

#include <cstdint>
#include <vector>

#include "engine/math/Box.h"

namespace Dovrane {

// Remembers which cells of a cover the player has rubbed. `cells` has one number for each column, with one bit for each
// row.
struct DovraneGrid {
  struct Cell {
    int x = 0;
    int y = 0;
  };

  // Makes a grid in which the brush is `gridScale` cells wide. If `previous` has the same size, returns that, with its
  // rubbed cells.
  static DovraneGrid Generate(const Box& rect, Vec2 brushScale, int gridScale, const DovraneGrid& previous);

  bool IsValid() const { return Width >= 1 && Height > 0; }
  bool GetVisited(int x, int y) const;
  // Returns whether the cell has changed. A cell outside the grid never does.
  bool SetVisited(int x, int y, bool value);
  void ClearVisited();
  // Returns the share of cells that are rubbed, from 0 to 1.
  float GetVisitedPercent() const;
  Cell LocalPointToCell(const Box& rect, Vec2 point) const;
  // Returns a box with the size of a cell. Its `min` is the centre of the cell, not its corner.
  Box CalculateCellRect(const Box& containerRect, int x, int y) const;

  int Width = 0;
  int Height = 0;
  std::vector<uint64_t> cells;

 private:
  bool Contains(int x, int y) const { return x >= 0 && x < Width && y >= 0 && y < Height; }
  Vec2 CellSize(const Box& rect) const { return {rect.Width() / float(Width), rect.Height() / float(Height)}; }
};

}  // namespace Dovrane
