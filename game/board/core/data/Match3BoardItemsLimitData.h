#pragma once

#include <vector>

#include "game/board/core/kinds/DropItemType.h"

enum class ObstacleItemType;

template <class T>
class Description;

// Limits for one kind of piece:
//   boardLimit: how many may lie on the board at once.
//   levelLimit: how many may appear in the whole level. A negative value means any number.
//   immediateProbability: the chance, in percent, that a spawn square releases this kind instead of the next one in its
//     pattern.
struct DropCandyItemLimitData {
  static void Describe(Description<DropCandyItemLimitData>& type);
  bool IsDefault() const { return boardLimit == 0 && levelLimit == 0 && immediateProbability == 0; }
  void Clear() { boardLimit = levelLimit = immediateProbability = 0; }

  DropItemType dropType{};
  int boardLimit = 0;
  int levelLimit = 0;
  int immediateProbability = 0;
};

struct BoardCandyObstacleItemLimitData {
  static void Describe(Description<BoardCandyObstacleItemLimitData>& type);
  bool IsDefault() const { return boardMaxLimit == 0 && levelMaxLimit == 0 && immediateProbabilityItem == 0; }
  void Clear() { boardMaxLimit = levelMaxLimit = immediateProbabilityItem = 0; }

  ObstacleItemType obstacleItemType{};
  int boardMaxLimit = 0;
  int levelMaxLimit = 0;
  int immediateProbabilityItem = 0;
};

struct Match3BoardItemsLimitData {
  static void Describe(Description<Match3BoardItemsLimitData>& type);

  std::vector<DropCandyItemLimitData> dropItemLimitsData{};
  std::vector<BoardCandyObstacleItemLimitData> obstacleItemLimitsData{};
};
