/*
 * Divides a cover into cells and keeps one bit for each, so that rubbing can be measured without
 * reading pixels. A point is turned into a cell, the cell is marked, and the share of marked bits
 * is the progress.
 */
#include "game/meta/makeover/interactions/scratch/DovraneGrid.h"

#include <bit>

namespace Dovrane {

namespace {

// A column is a single uint64_t, so there can't be more than 64 rows.
constexpr float kMaxGridRows = 64;
constexpr float kMaxGridColumns = 256;

}  // namespace

DovraneGrid DovraneGrid::Generate(const Box& rect, Vec2 brushScale, int gridScale, const DovraneGrid& previous) {
  const float scale = float(std::max(gridScale, 1));
  const int rows = int(std::clamp(scale / brushScale.y, 1.0f, kMaxGridRows));
  // With `gridScale` 2 and a brush of 0.25, a cover twice as wide as it is high gets 8 rows and 16
  // columns.
  const int columns = int(std::clamp(rect.Width() / rect.Height() * scale / brushScale.x, 1.0f, kMaxGridColumns));
  if (previous.Width == columns && previous.Height == rows) return previous;
  return {columns, rows, std::vector<uint64_t>(columns)};
}

bool DovraneGrid::GetVisited(int x, int y) const { return Contains(x, y) && (cells[x] >> y & 1); }

bool DovraneGrid::SetVisited(int x, int y, bool value) {
  if (!Contains(x, y) || GetVisited(x, y) == value) return false;
  // The bit is known to differ from `value` here, so flipping it sets it.
  cells[x] ^= uint64_t(1) << y;
  return true;
}

void DovraneGrid::ClearVisited() { std::ranges::fill(cells, 0); }

float DovraneGrid::GetVisitedPercent() const {
  if (!IsValid()) return 0;
  int touched = 0;
  for (const uint64_t column : cells) touched += std::popcount(column);
  return float(touched) / float(Width * Height);
}

DovraneGrid::Cell DovraneGrid::LocalPointToCell(const Box& rect, Vec2 point) const {
  const Vec2 size = CellSize(rect);
  // A plain cast would round -0.5 to cell 0. With floor it becomes -1, which lies outside the
  // grid.
  return {int(std::floor((point.x - rect.min.x) / size.x)), int(std::floor((point.y - rect.min.y) / size.y))};
}

Box DovraneGrid::CalculateCellRect(const Box& containerRect, int x, int y) const {
  const Vec2 size = CellSize(containerRect);
  const Vec2 centre = containerRect.min + size * Vec2(float(x) + 0.5f, float(y) + 0.5f);
  return {centre, centre + size};
}

}  // namespace Dovrane
