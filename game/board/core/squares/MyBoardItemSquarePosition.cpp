/*
 * Lays the level's squares and a margin around them out in one flat table, and answers from it
 * which area and which square model belong to a position. Init must run first: it sizes the table
 * and fills in the areas, while the models are added later through SetSquareItemModel. The lookups
 * go through hash(), so before Init and after Dispose each position counts as outside.
 */
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

#include <ostream>

#include "game/board/core/data/CandyLevelData.h"
#include "game/board/core/squares/MyBoardItemSquareModel.h"

namespace {

constexpr int kOutside = -1;

struct Place {
  int multiBoardIndex = kOutside;
  Ref<MyBoardItemSquareModel> squareItemModel;
};

struct Pool {
  int allocationWidth = 0;
  int allocationHeight = 0;
  int allocationOffset = 0;
  std::vector<Place> positions;
};

Pool pool;

}  // namespace

void SquarePos::Init(const CandyLevelData& candyLevelData, int allocationOffset) {
  const int width = candyLevelData.boardWidth + 2 * allocationOffset;
  const int height = candyLevelData.boardHeight + 2 * allocationOffset;
  pool = {width, height, allocationOffset, std::vector<Place>(width * height)};
  // Reverses the formula in hash(). With a board 9 wide and an offset of 1, a row takes 11 places,
  // so index 12 is column 12 % 11 - 1 = 0 and row 12 / 11 - 1 = 0.
  for (int i = 0; i < PoolSize(); ++i) {
    pool.positions[i].multiBoardIndex =
        GetActiveBoardIndex(i % width - allocationOffset, i / width - allocationOffset, candyLevelData);
  }
}

void SquarePos::Dispose() { pool = {}; }

bool SquarePos::Contains(int squareCol, int squareRow) { return New(squareCol, squareRow).hash() != kOutside; }

int SquarePos::PoolSize() { return int(pool.positions.size()); }

SquarePos SquarePos::PosFromVector2(Vec2 vector) {
  return {int(std::nearbyint(vector.x)), int(std::nearbyint(vector.y))};
}

int SquarePos::GetActiveBoardIndex(int squareCol, int squareRow, const CandyLevelData& candyLevelData) {
  const std::vector<MultiBoardBaseData>& areas = candyLevelData.multiBoardBase;
  // A level with fewer than two areas counts as one whole, numbered 0. Otherwise numbers start at
  // 1, and the first match wins if areas overlap.
  if (areas.size() < 2) {
    const MultiBoardBaseData whole{.endX = candyLevelData.boardWidth - 1, .endY = candyLevelData.boardHeight - 1};
    return whole.Contains(squareCol, squareRow) ? 0 : kOutside;
  }
  for (size_t i = 0; i < areas.size(); ++i) {
    if (areas[i].Contains(squareCol, squareRow)) return int(i) + 1;
  }
  return kOutside;
}

int SquarePos::hash() const {
  const int x = SquareCol + pool.allocationOffset;
  const int y = SquareRow + pool.allocationOffset;
  // Columns need their own check. With rows of 11 places and an offset of 1, column 10 of row 0
  // would otherwise get index 22, which belongs to column -1 of row 1.
  const bool inside = x >= 0 && x < pool.allocationWidth && y >= 0 && y < pool.allocationHeight;
  return inside ? x + y * pool.allocationWidth : kOutside;
}

int SquarePos::multiBoardIndex() const {
  const int index = hash();
  return index == kOutside ? kOutside : pool.positions[index].multiBoardIndex;
}

MyBoardItemSquareModel* SquarePos::squareItemModel() const {
  const int index = hash();
  return index == kOutside ? nullptr : pool.positions[index].squareItemModel.Get();
}

void SquarePos::SetSquareItemModel(MyBoardItemSquareModel& square) const {
  // Outside the pool, the hash -1 turns into a huge index, and at() throws.
  pool.positions.at(hash()).squareItemModel = &square;
}

std::string SquarePos::ToString() const {
  return "[" + std::to_string(SquareCol) + "," + std::to_string(SquareRow) + "]";
}

float SquarePos::SingleDistanceTo(SquarePos distanceTo) const {
  const SquarePos way = distanceTo - *this;
  return float(std::max(std::abs(way.SquareCol), std::abs(way.SquareRow)));
}

std::ostream& operator<<(std::ostream& out, SquarePos position) { return out << position.ToString(); }
