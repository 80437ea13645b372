#pragma once

#include <map>
#include <vector>

#include "engine/objects/Ordered.h"
#include "game/board/core/kinds/DropItemType.h"

enum class ObstacleItemType;

struct Match3BoardItemLimitAmounts {
  int match3BoardItemLimit = 0;
  // Below 0 there is none.
  int levelLimitItem = 0;
  // In percent.
  int immediateProbabilityOfItem = 0;
};

// The limits and counts of pieces, or those of obstacles. A kind without a limit is unlimited; counts may go below 0.
template <class Kind>
class KindLimits {
 public:
  // A kind that is listed twice keeps its first limits.
  void AddLimit(Kind kind, Match3BoardItemLimitAmounts amounts);
  std::vector<Kind> LimitedKinds() const;

  void Add(Kind kind, int area);
  void Remove(Kind kind, int area);
  void RemoveFromLevel(Kind kind);

  int OnBoard(Kind kind) const;
  int InLevel(Kind kind) const;
  bool HasCountsIn(int area) const { return areaCounts.contains(area); }
  // Of the kinds from `first` to `last`.
  bool IsAnyIn(int area, Kind first, Kind last) const;

  bool FitsBoard(Kind kind) const;
  bool FitsLevel(Kind kind) const;
  // The first limited kind that wins its draw and still fits; else None.
  Kind DrawImmediate() const;

 private:
  using Counts = std::map<Kind, int>;

  OrderedMap<Kind, Match3BoardItemLimitAmounts> limits;
  Counts boardCounts;
  Counts levelCounts;
  std::map<int, Counts> areaCounts;
};

// Obstacles are kept under the base type of their family.
struct Match3LimitItemModel {
  KindLimits<DropItemType> drops;
  KindLimits<ObstacleItemType> obstacles;
};
