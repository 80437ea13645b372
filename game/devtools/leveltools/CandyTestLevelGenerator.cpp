/*
 * Builds random boards by passing one level by reference through a chain of steps, each of which
 * fills in its own part. GenerateSquares has to come first, because the later steps only walk over
 * existing squares and skip the holes among them. The chances for holes and obstacles are shared
 * static values, so they are set before the chain starts and keep their last values afterwards.
 * Goals and move limits have separate steps, which neither of the two functions that build a whole
 * level calls.
 */
#include "game/devtools/leveltools/CandyTestLevelGenerator.h"

#include "engine/time/Random.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/level/I_EnumerableExtensionsProvider.h"
#include "game/core/services/DebugClass.h"

namespace {

using Goal = Match3TargetItemEnum;

// A range of whole numbers with both ends included.
struct Span {
  // Adds 1 so that the upper end can be drawn too: kSide asks for Range(7, 12) to get 7 to 11.
  int Draw() const { return Random::Range(least, most + 1); }

  int least;
  int most;
};

constexpr int kTestSide = 10;
constexpr int kTestRingChance = 10;
constexpr int kNeverReached = 9999;

constexpr Span kSide{7, 11};
constexpr Span kHoleDie{1, 9};
// The die gives 1 to 9, so 1 to 5 choose kManyHoles. Five boards in nine thus have a hole chance
// of 10 to 29 percent, and the others 10 to 14.
constexpr int kManyHolesBelow = 6;
constexpr Span kManyHoles{10, 29};
constexpr Span kFewHoles{10, 14};
constexpr Span kGoals{1, 2};
constexpr Span kGoalAmount{10, 30};
constexpr Span kMoves{15, 30};
constexpr ObstacleItemType kRings[] = {ObstacleItemType::DiamondRing1, ObstacleItemType::DiamondRing2};

// The draw is from 0 to 99, so 0 percent never happens, and 100 or more always does.
bool Happens(int percent) { return Random::Range(0, 100) < percent; }

bool IsPlayable(const MyBoardItemSquareData& square) { return square.squareType == SquareEnum::Base; }

}  // namespace

CandyLevelData CandyTestLevelGenerator::GenerateTestLevelData() {
  // No holes, which makes the board full.
  emptySquarePossibility = 0;
  obstacleSquarePossibility = kTestRingChance;
  CandyLevelData level{.boardWidth = kTestSide,
                       .boardHeight = kTestSide,
                       .numberOfDrop = DropCandyItemSet::RandomSet(),
                       .totalMoves = kNeverReached,
                       .targetItems = {{Goal::DiamondRing, kNeverReached}, {Goal::JamCups, kNeverReached}}};
  return GenerateSpawnPointData(GenerateObstacleData(GenerateDrops(GenerateSquares(level))));
}

CandyLevelData CandyTestLevelGenerator::GenerateRandomLevelData(int Width, int Height) {
  emptySquarePossibility = (kHoleDie.Draw() < kManyHolesBelow ? kManyHoles : kFewHoles).Draw();
  obstacleSquarePossibility = 0;
  const bool isSized = Width != 0 && Height != 0;
  CandyLevelData level{.boardWidth = isSized ? Width : kSide.Draw(),
                       .boardHeight = isSized ? Height : kSide.Draw(),
                       .numberOfDrop = DropCandyItemSet::RandomSet()};
  return GenerateSpawnPointData(GenerateDrops(GenerateSquares(level)));
}

CandyLevelData& CandyTestLevelGenerator::GenerateSquares(CandyLevelData& level) {
  Squares mirrored;
  // Covers the left half and, for an odd width, the middle column. With a width of 7, x runs from
  // 0 to 3 and its opposite from 6 to 3. One draw decides both squares of a pair, which makes the
  // board symmetrical.
  for (int x = 0; x < (level.boardWidth + 1) / 2; ++x) {
    const int opposite = level.boardWidth - 1 - x;
    for (int y = 0; y < level.boardHeight; ++y) {
      const SquareEnum type = Happens(emptySquarePossibility) ? SquareEnum::None : SquareEnum::Base;
      level.squaresItem.push_back({.x = x, .y = y, .squareType = type});
      // The middle column is its own mirror image and would otherwise be added twice.
      if (opposite != x) mirrored.push_back({.x = opposite, .y = y, .squareType = type});
    }
  }
  // The right half follows the whole left half, from the outermost column inwards. Don't work out
  // a square's index from x and y.
  level.squaresItem.insert(level.squaresItem.end(), mirrored.begin(), mirrored.end());
  return level;
}

CandyLevelData& CandyTestLevelGenerator::GenerateDrops(CandyLevelData& level) {
  for (MyBoardItemSquareData& square : level.squaresItem) {
    if (IsPlayable(square)) square.dropItemData = DropCandyItemData{DropItemType::RandomDropColor};
  }
  return level;
}

CandyLevelData& CandyTestLevelGenerator::GenerateObstacleData(CandyLevelData& level) {
  for (MyBoardItemSquareData& square : level.squaresItem) {
    if (IsPlayable(square) && Happens(obstacleSquarePossibility))
      square.obstaclesItemData.push_back({Random::Pick(kRings)});
  }
  return level;
}

CandyLevelData& CandyTestLevelGenerator::GenerateSpawnPointData(CandyLevelData& level) {
  for (MyBoardItemSquareData& square : level.squaresItem) {
    // Only the row with the highest y spawns: y = 9 on a board 10 high. A hole in that row gets no
    // spawn point.
    if (IsPlayable(square) && square.y + 1 == level.boardHeight) square.spawn = true;
  }
  return level;
}

// Adds one or two goals. The candidates are that many colours plus one special goal, shuffled and
// cut back to the count. With a count of 1, the colour and the special goal have equal chances.
CandyLevelData& CandyTestLevelGenerator::GenerateTargetData(CandyLevelData& level) {
  const int count = kGoals.Draw();
  std::vector<Goal> kinds;
  // The cast relies on colours having the same numbers in both enums.
  for (const DropItemType color : level.numberOfDrop.GetRandomDropTypes(count)) kinds.push_back(Goal(color));
  Goal special[] = {Goal::Bomb,       Goal::Rocket,    Goal::MultiColorBooster,
                    Goal::AnyPowerUp, Goal::SimpleBox, Goal::IceLayer};
  I_EnumerableExtensionsProvider::Shuffle(special);
  kinds.push_back(Random::Pick(special));
  I_EnumerableExtensionsProvider::Shuffle(kinds);
  // The minimum keeps resize from growing the list, which would fill it up with default goals.
  kinds.resize(std::min(kinds.size(), size_t(count)));
  for (const Goal kind : kinds) level.targetItems.push_back({kind, kGoalAmount.Draw()});
  return level;
}

CandyLevelData& CandyTestLevelGenerator::GenerateLimitData(CandyLevelData& level) {
  level.totalMoves = kMoves.Draw();
  return level;
}

OrderedMap<ObstacleItemType, int> CandyTestLevelGenerator::GetAllUniqueObstacleWithCountFromLevel(
    const Squares& squares) {
  OrderedMap<ObstacleItemType, int> counts;
  for (const MyBoardItemSquareData& square : squares) {
    for (const auto& [kind] : square.obstaclesItemData) {
      if (kind != ObstacleItemType::None) ++counts[kind];
    }
  }
  for (const auto& [kind, count] : counts) DebugClass::DebugErrorMessage(EnumName(kind), " ", count);
  return counts;
}

CandyTestLevelGenerator::Squares& CandyTestLevelGenerator::GenerateObstacleData(Squares& squares) {
  // The counts are complete before the first obstacle is added, so additions don't raise the
  // chances during the loop. A square can get one obstacle of each kind, and a count of 100 or
  // more reaches every playable square.
  for (const auto& [kind, count] : GetAllUniqueObstacleWithCountFromLevel(squares)) {
    for (MyBoardItemSquareData& square : squares) {
      if (IsPlayable(square) && Happens(count)) square.obstaclesItemData.push_back({kind});
    }
  }
  return squares;
}
