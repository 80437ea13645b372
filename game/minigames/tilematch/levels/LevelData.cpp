/*
 * Converts the rows of a level drawing between text and cells, and derives figures from them.
 * Counts of filled cells add up from row to layer to level, and the difficulty rests on that sum.
 */
#include "game/minigames/tilematch/levels/LevelData.h"

#include <cmath>
#include <string_view>

#include "engine/objects/Reading.h"

namespace tilematch {

namespace {

// The letters of tiles in the level file, in the order of TileEffectType.
constexpr std::string_view kCellLetters = "#?CIL";

}  // namespace

void LayerRow::Read(const Json::Node& node, Reading& reading) {
  // A node that isn't text becomes an empty text, which is refused like an unknown letter. The old
  // cells are cleared only after this check, so a refused row keeps them.
  const std::string text = node.AsText().value_or("");
  if (!reading.Expect(!text.empty() && text.find_first_not_of(".#?CIL") == text.npos, node, "a row of . # ? C I L"))
    return;
  cells.clear();
  for (const char letter : text) {
    // The letter's place is the value of its effect: "C" is at 2, which is Crate.
    cells.push_back(letter == '.' ? CellData() : CellData{true, TileEffectType(kCellLetters.find(letter))});
  }
}

Json::Node LayerRow::Write() const {
  std::string text;
  // An empty cell is written as "." whatever its effect, so that effect is lost.
  for (const CellData& cell : cells) text += cell.IsFilled ? kCellLetters[size_t(cell.Effect)] : '.';
  return text;
}

int LayerRow::GetAmountOfFilledCells() const { return int(std::ranges::count(cells, true, &CellData::IsFilled)); }

int Layer::GetAmountOfFilledCells() const {
  int filled = 0;
  for (const LayerRow& row : rows) filled += row.GetAmountOfFilledCells();
  return filled;
}

void LevelData::Describe(Description<LevelData>& type) {
  type.Field("layers", &LevelData::layers)
      .Field("bottomLayerWidth", &LevelData::bottomLayerWidth)
      .Field("bottomLayerHeight", &LevelData::bottomLayerHeight)
      .Field("useInRandomizer", &LevelData::useInRandomizer)
      .Field("elementsPerLevel", &LevelData::elementsPerLevel)
      .Field("coinsReward", &LevelData::coinsReward)
      .Field("editorNote", &LevelData::editorNote);
}

CellData LevelData::CellAt(ElementPosition position) const {
  // Each step passes a null on, so a wrong layer, row or column ends in the same empty cell.
  const Layer* const layer = GetLayer(position.LayerId);
  const LayerRow* const row = layer ? layer->GetRow(position.Y) : nullptr;
  const CellData* const cell = row ? row->GetCell(position.X) : nullptr;
  return cell ? *cell : CellData();
}

int LevelData::GetAmountOfFilledCells() const {
  int filled = 0;
  for (const Layer& layer : layers) filled += layer.GetAmountOfFilledCells();
  return filled;
}

float LevelData::Difficulty() const {
  // SetsAmount drops the remainder: 50 filled cells are 16 sets, and with 6 kinds that is 2.67,
  // rounded to 2.7. The result is at least 1.
  return std::nearbyint(std::max(float(SetsAmount()) / float(std::max(elementsPerLevel, 1)), 1.0f) * 10) / 10;
}

void PreloadedLevelData::Tile::Describe(Description<Tile>& type) {
  type.Field("elementPosition", &Tile::elementPosition)
      .Field("tileID", &Tile::tileID)
      .Field("effectType", &Tile::effectType);
}

}  // namespace tilematch
