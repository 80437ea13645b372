/*
 * Shortens what is too long in a level, then looks for the first reason why it can't be played.
 * CutToFit changes the level and has to run before FirstProblem, which only reads it. Once the
 * board's size is accepted, all groups of checks run, and they share the set of squares that
 * blocks cover. That set and the reason found stay in the object, so each object is good for one
 * run.
 */
#include "game/board/core/data/LevelCheck.h"

#include <algorithm>
#include <numeric>

#include "engine/objects/Strings.h"
#include "engine/objects/TypeName.h"
#include "game/board/blocks/kulfi/ChocoKulfiItem.h"
#include "game/board/core/data/LevelFile.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/core/items/Match3BoosterType.h"

namespace {

constexpr size_t kJamCups = 3;
// The templates of these two blocks have this many bottles and flowers.
constexpr int kMaxBottles = 6;
constexpr int kMaxFlowers = 4;

bool IsSide(int squares) { return squares >= 1 && squares <= LevelFile::kMaxSide; }

// Adds the further amounts to the main one and limits the sum to the range from 1 to `most`.
// Amounts of 3, 2 and 4 make 9, which becomes 6 for bottles and 4 for flowers. The sum is an
// int64_t, so that large ints don't overflow before they are limited.
void CutHits(SquareGroupBlockData& block, int most) {
  const auto& more = block.secondaryItemsAmount;
  block.itemAmount =
      int(std::clamp<int64_t>(std::accumulate(more.begin(), more.end(), int64_t(block.itemAmount)), 1, most));
  block.secondaryItemsAmount.clear();
}

}  // namespace

void LevelCheck::CutToFit(CandyLevelData& level) {
  DropCandyItemSet& drops = level.numberOfDrop;
  // A kind and its weight share an index, so the longer list loses its surplus: 6 kinds with 5
  // weights leave 5 pairs.
  const size_t kinds = std::min(drops.dropItemTypes.size(), drops.dropPosibility.size());
  drops.dropItemTypes.resize(kinds);
  drops.dropPosibility.resize(kinds);
  for (float& weight : drops.dropPosibility) weight = std::max(weight, 0.0f);

  for (SquareGroupBlockData& block : level.squareGroupBlocks) {
    // A longer list is cut. A shorter one is filled up with the enum's zero value, which
    // CheckGroupBlock tests like the others.
    if (block.SquareGroupBlockType == SquareGroupBlockType::JamCupsBlock) block.dropTypes.resize(kJamCups);
    if (block.SquareGroupBlockType == SquareGroupBlockType::MilkBottlesBlock) CutHits(block, kMaxBottles);
    if (block.SquareGroupBlockType == SquareGroupBlockType::FlowerSeedBlock) CutHits(block, kMaxFlowers);
  }
  if (level.multiBoardBase.size() == 1) level.multiBoardBase.clear();
  // Numbers the areas in the order of the list. They are played in this order, and SquarePos numbers them in the same
  // way.
  for (size_t i = 0; i < level.multiBoardBase.size(); ++i) level.multiBoardBase[i].SetIndex(int(i) + 1);
}

std::optional<std::string> LevelCheck::FirstProblem() {
  // This comes first and returns at once, because the other checks measure against the board's
  // size. It also keeps width times height small.
  if (!IsSide(level.boardWidth) || !IsSide(level.boardHeight))
    return Concat("a board of ", level.boardWidth, " x ", level.boardHeight);
  CheckSquares();
  CheckKinds();
  CheckBlocks();
  CheckPlaces();
  return problem;
}

void LevelCheck::CheckSquares() {
  std::set<std::pair<int, int>> listed;
  for (const MyBoardItemSquareData& square : level.squaresItem) {
    OnBoard(square.x, square.y, "a square");
    if (!listed.emplace(square.x, square.y).second)
      Refuse(Concat("square ", square.x, ",", square.y, " is listed twice"));
    Known(square.squareType);
    if (square.dropItemData) Known(square.dropItemData->dropType);
    for (const BoardCandyObstacleItemData& obstacle : square.obstaclesItemData) Known(obstacle.obstacleType);
    CheckPattern(square.spawnPattern);
  }
  // Duplicates and squares off the board were refused above. Without any of those, a matching
  // count proves that no square is missing: a 3 x 2 board needs 6.
  if (int(listed.size()) != level.boardWidth * level.boardHeight) Refuse("squares are missing");
}

void LevelCheck::CheckKinds() {
  for (const DropItemType kind : level.numberOfDrop.dropItemTypes) Known(kind);
  for (const Match3DropTargetItemData& goal : level.targetItems) Known(goal.type);
  for (const auto& limit : level.limitBoardItemData.dropItemLimitsData) Known(limit.dropType);
  for (const auto& limit : level.limitBoardItemData.obstacleItemLimitsData) Known(limit.obstacleItemType);
  for (const Match3BoosterType booster : level.disabledBoosterTypes) Known(booster);
}

void LevelCheck::CheckPattern(const std::optional<CandySpawnPatternTypeData>& pattern) {
  if (!pattern) return;
  Known(pattern->CandyPatterntype);
  for (const CandySpawnPatternItem& item : pattern->patternItems) {
    Known(item.dropItemType);
    Known(item.obstacleItemType);
  }
}

void LevelCheck::CheckBlocks() {
  for (const SquareGroupBlockData& block : level.squareGroupBlocks) CheckGroupBlock(block);
  for (const ChocolateBlockItemData& box : level.chocolateBlockItem) {
    Known(box.cakeType);
    const bool upright = box.cakeType == ChocolateType::Vertical;
    Cover(box.positionX, box.positionY, upright ? 1 : 2, upright ? 2 : 1);
  }
  for (const ChocoKulfiBucketData& bucket : level.ChocoKulfiBuckets) Cover(bucket.positionX, bucket.positionY, 2, 2);
  for (const IceFreezerBlockData& freezer : level.IceFreezerBlockData) Cover(freezer.x, freezer.y, 2, 2);
  for (const CandyCollectorBlockData& block : level.candyCollectorBlockData) {
    Known(block.targetType);
    // Checks both corners before subtracting them. The primary one is top left, the secondary one
    // bottom right: 1,4 and 3,2 give a block of 3 x 3. Corners in the wrong order give a side
    // below 1, which Cover refuses.
    if (!OnBoard(block.primaryX, block.primaryY, "a block") || !OnBoard(block.secondaryX, block.secondaryY, "a block"))
      continue;
    Cover(block.primaryX, block.primaryY, block.secondaryX - block.primaryX + 1, block.primaryY - block.secondaryY + 1);
  }
  for (const auto& block : level.WoodCutterBlocks) CoverLine(block.x, block.y, block.Direction, block.CutterLength);
  for (const auto& block : level.BlueCartoonBlocks)
    CoverLine(block.x, block.y, block.Direction, block.BlueCartoonLength);
  for (const auto& block : level.PillerBalloonBlocks) CoverLine(block.x, block.y, block.Direction, block.PillerLength);
}

void LevelCheck::CheckGroupBlock(const SquareGroupBlockData& block) {
  using enum SquareGroupBlockType;
  Known(block.SquareGroupBlockType);
  for (const DropItemType kind : block.dropTypes) Known(kind);
  CheckPattern(block.spawnPatternData);
  switch (block.SquareGroupBlockType) {
    case JamCupsBlock: return Cover(block.x, block.y, kJamCups, 1);
    case WhiteYellowCreamMachine: return Cover(block.x, block.y, 1, 2);
    case MilkBottlesBlock:
    case StraberryPieBlock:
    case FlowerSeedBlock:
    case HenBlock:
    case BigPenguin: return Cover(block.x, block.y, 2, 2);
    default:
      // Blocks of the other kinds have lists of their own in a level file. An entry in this list builds nothing.
      return;
  }
}

void LevelCheck::CheckPlaces() {
  for (const ChocoKulfiItemData& lolly : level.ChocoKulfis) {
    Known(lolly.ChocoKulfiType);
    if (!OnBoard(lolly.x, lolly.y, "a lolly")) continue;
    // The lolly's squares depend on its type, so they are taken from a finished item. They don't
    // go into `covered`, so a lolly may share squares with a block.
    const ChocoKulfiPtr item = ChocoKulfiItemFactory::Create({lolly.x, lolly.y}, lolly.ChocoKulfiType);
    for (const SquarePos square : item->templatePositions) OnBoard(square.SquareCol, square.SquareRow, "a lolly");
  }
  for (const MyCandyPortalData& portal : level.candyPortalData) {
    OnBoard(portal.inX, portal.inY, "a portal");
    OnBoard(portal.outX, portal.outY, "a portal");
  }
  for (const TransporterObstaclePortalData& gate : level.transporterObstaclePortals)
    OnBoard(gate.x, gate.y, "a belt's end");
  for (const MultiBoardBaseData& area : level.multiBoardBase) {
    OnBoard(area.startX, area.startY, "an area");
    OnBoard(area.endX, area.endY, "an area");
    // Both corners belong to the area, so equal ones are allowed and make an area of one square.
    if (area.startX > area.endX || area.startY > area.endY) Refuse("an area ends before it starts");
  }
  for (const TutorialBaseData& tutorial : level.tutorialBaseData) {
    Known(tutorial.tutorialType);
    Known(tutorial.itemType);
    for (const TutorialPositionData& square : tutorial.positions) OnBoard(square.x, square.y, "a tutorial");
  }
}

void LevelCheck::Cover(int left, int top, int width, int height) {
  if (!IsSide(width) || !IsSide(height)) return Refuse(Concat("a block of ", width, " x ", height));
  // Rows count upwards, so a block reaches down from `top`: 2 x 2 squares from 2,5 end at 3,4. If
  // these two opposite corners are on the board, so is everything between them.
  if (!OnBoard(left, top, "a block") || !OnBoard(left + width - 1, top - height + 1, "a block")) return;
  for (int x = left; x < left + width; ++x) {
    for (int y = top; y > top - height; --y) {
      if (!covered.emplace(x, y).second) Refuse(Concat("two blocks share square ", x, ",", y));
    }
  }
}

// Turns a line that starts at x,y into the top left corner that Cover needs. Length 3 from 5,2 to
// the left begins at column 3, and length 3 from 4,1 upwards has its top in row 3. An unknown
// direction matches no case and covers nothing, but Known has refused it by then.
void LevelCheck::CoverLine(int x, int y, BlockDirection direction, int length) {
  Known(direction);
  if (!IsSide(length)) return Refuse(Concat("a block of length ", length));
  if (!OnBoard(x, y, "a block")) return;
  switch (direction) {
    case BlockDirection::Up: return Cover(x, y + length - 1, 1, length);
    case BlockDirection::Down: return Cover(x, y, 1, length);
    case BlockDirection::Left: return Cover(x - length + 1, y, length, 1);
    case BlockDirection::Right: return Cover(x, y, length, 1);
  }
}

bool LevelCheck::OnBoard(int x, int y, std::string_view what) {
  if (x >= 0 && x < level.boardWidth && y >= 0 && y < level.boardHeight) return true;
  Refuse(Concat(what, " at ", x, ",", y, " lies off the board"));
  return false;
}

template <class Kind>
void LevelCheck::Known(Kind kind) {
  // An enum variable can hold a number that no enumerator has, so the value is looked up in the
  // enum's entries.
  const auto isIt = [kind](const EnumEntry& entry) { return entry.value == int(kind); };
  if (std::ranges::none_of(EnumEntriesOf(kind), isIt)) Refuse(Concat("unknown ", TypeName<Kind>(), " ", int(kind)));
}

void LevelCheck::Refuse(std::string why) {
  // Later reasons are dropped, so the order of the checks decides which one is reported.
  if (!problem) problem = std::move(why);
}
