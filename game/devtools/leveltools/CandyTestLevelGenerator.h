#pragma once

#include <vector>

#include "engine/objects/Ordered.h"
#include "game/board/core/data/CandyLevelData.h"

// Generates random levels for developers. Functions that take a level fill in one part of it, and return it for the
// next call.
class CandyTestLevelGenerator {
 public:
  using Squares = std::vector<MyBoardItemSquareData>;

  // The chances that a square is a hole, and that it gets an obstacle. Both are in percent. GenerateTestLevelData and
  // GenerateRandomLevelData set them.
  static inline int emptySquarePossibility = 0;
  static inline int obstacleSquarePossibility = 10;

  // Returns a full board of 10 x 10 squares with some rings. The level practically never ends, because its goals and
  // moves are 9999.
  static CandyLevelData GenerateTestLevelData();
  // Returns a symmetrical board with holes, but without goals and moves. If one of the sizes is 0, both are chosen at
  // random.
  static CandyLevelData GenerateRandomLevelData(int Width, int Height);

  static CandyLevelData& GenerateSquares(CandyLevelData& level);
  static CandyLevelData& GenerateDrops(CandyLevelData& level);
  static CandyLevelData& GenerateObstacleData(CandyLevelData& level);
  static CandyLevelData& GenerateSpawnPointData(CandyLevelData& level);
  static CandyLevelData& GenerateTargetData(CandyLevelData& level);
  static CandyLevelData& GenerateLimitData(CandyLevelData& level);

  // Returns how many obstacles of each kind these squares have. Also writes this to the log.
  static OrderedMap<ObstacleItemType, int> GetAllUniqueObstacleWithCountFromLevel(const Squares& squares);
  // Adds obstacles of the kinds that these squares already have. The number of a kind is its chance in percent: if
  // there are 20 boxes, each square gets another box with a chance of 20 %.
  static Squares& GenerateObstacleData(Squares& squares);
};
