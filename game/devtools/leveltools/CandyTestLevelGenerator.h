#pragma once

#include <vector>

#include "engine/objects/Ordered.h"
#include "game/board/core/data/CandyLevelData.h"

// Levels made of chance, for developers. The steps fill in what they are given, and give it back.
class CandyTestLevelGenerator {
 public:
  using Squares = std::vector<MyBoardItemSquareData>;

  // In percent; the two recipes set them.
  static inline int emptySquarePossibility = 0;
  static inline int obstacleSquarePossibility = 10;

  // A full board of 10 x 10 with some rings, which never ends.
  static CandyLevelData GenerateTestLevelData();
  // A symmetrical board with holes, without goals or moves. Unless both sides are given, both are drawn.
  static CandyLevelData GenerateRandomLevelData(int Width, int Height);

  static CandyLevelData& GenerateSquares(CandyLevelData& level);
  static CandyLevelData& GenerateDrops(CandyLevelData& level);
  static CandyLevelData& GenerateObstacleData(CandyLevelData& level);
  static CandyLevelData& GenerateSpawnPointData(CandyLevelData& level);
  static CandyLevelData& GenerateTargetData(CandyLevelData& level);
  static CandyLevelData& GenerateLimitData(CandyLevelData& level);

  // The obstacles of a level, each with its count; also written to the log.
  static OrderedMap<ObstacleItemType, int> GetAllUniqueObstacleWithCountFromLevel(const Squares& squares);
  // Scatters more of each kind that is there; its count serves as the chance in percent.
  static Squares& GenerateObstacleData(Squares& squares);
};
