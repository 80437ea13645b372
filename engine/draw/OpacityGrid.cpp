/*
 * Packs a sprite's opacity into two 64-bit masks per row, so that KindOf can judge a stretch of
 * cells with a few bit operations instead of cell by cell.
 */
#include "engine/draw/OpacityGrid.h"

namespace {

constexpr size_t kMaxCellsInRow = 64;

int CellOfShare(float share, int count) { return std::min(int(Clamp01(share) * float(count)), count - 1); }

}  // namespace

std::shared_ptr<const OpacityGrid> OpacityGrid::Read(std::string_view text) {
  const size_t width = std::min(text.find('/'), text.size());
  // The last row has no separator, hence the added 1: "##/.#" has 5 letters and a width of 2, and
  // 6 divides by 3 into two rows.
  if (width == 0 || width > kMaxCellsInRow || (text.size() + 1) % (width + 1) != 0) return nullptr;
  const auto cells = std::make_shared<OpacityGrid>();
  cells->columns = int(width);
  for (size_t start = 0; start < text.size(); start += width + 1) {
    Row& row = cells->rows.emplace_back();
    for (size_t column = 0; column < width; ++column) {
      row.shown |= uint64_t(text[start + column] != '.') << column;
      row.opaque |= uint64_t(text[start + column] == '#') << column;
    }
  }
  std::ranges::reverse(cells->rows);
  return cells;
}

OpacityGrid::Kind OpacityGrid::KindOf(const Box& part) const {
  // Sets the bits from the first cell to the last: cells 2 to 4 give 32 - 4 = 28. For cell 63 the
  // shift overflows to 0, and the subtraction wraps to the right bits.
  const uint64_t touched =
      (uint64_t(2) << CellOfShare(part.max.x, columns)) - (uint64_t(1) << CellOfShare(part.min.x, columns));
  Row all{.shown = 0, .opaque = touched};
  const int last = CellOfShare(part.max.y, int(rows.size()));
  for (int row = CellOfShare(part.min.y, int(rows.size())); row <= last; ++row) {
    all.shown |= rows[row].shown;
    all.opaque &= rows[row].opaque;
  }
  return (all.shown & touched) == 0 ? Kind::Clear : all.opaque == touched ? Kind::Opaque : Kind::Mixed;
}
