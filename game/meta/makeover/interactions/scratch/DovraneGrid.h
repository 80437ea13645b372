#pragma once

#include <cstdint>
#include <vector>

#include "engine/math/Box.h"

namespace Dovrane {

// Which cells of a mask have been touched: one word for each column, one bit for each row.
struct DovraneGrid {
  struct Cell {
    int x = 0;
    int y = 0;
  };

  // `gridScale` cells to a brush. A previous grid of the same size keeps its cells.
  static DovraneGrid Generate(const Box& rect, Vec2 brushScale, int gridScale, const DovraneGrid& previous);

  bool IsValid() const { return Width >= 1 && Height > 0; }
  bool GetVisited(int x, int y) const;
  // Whether that has changed the cell; never outside the grid.
  bool SetVisited(int x, int y, bool value);
  void ClearVisited();
  // From 0 to 1.
  float GetVisitedPercent() const;
  Cell LocalPointToCell(const Box& rect, Vec2 point) const;
  // As large as a cell, but its `min` is the cell's centre.
  Box CalculateCellRect(const Box& containerRect, int x, int y) const;

  int Width = 0;
  int Height = 0;
  std::vector<uint64_t> cells;

 private:
  bool Contains(int x, int y) const { return x >= 0 && x < Width && y >= 0 && y < Height; }
  Vec2 CellSize(const Box& rect) const { return {rect.Width() / float(Width), rect.Height() / float(Height)}; }
};

}  // namespace Dovrane
