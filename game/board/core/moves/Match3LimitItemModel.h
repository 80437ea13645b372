#pragma once

#include <map>
#include <vector>

#include "engine/objects/Ordered.h"
#include "game/board/core/kinds/DropItemType.h"

enum class ObstacleItemType;

struct Match3BoardItemLimitAmounts {
  int match3BoardItemLimit = 0;
  // The maximum in the whole level. A negative value means that there is no limit.
  int levelLimitItem = 0;
  // The chance in percent that a spawner makes this kind instead of its own choice.
  int immediateProbabilityOfItem = 0;
};

// Counts the pieces of each kind, or the obstacles, and knows how many there may be. A kind that was not added has no
// limit. Counts may become negative.
template <class Kind>
class KindLimits {
 public:
  // If a kind is added twice, its first limits stay.
  void AddLimit(Kind kind, Match3BoardItemLimitAmounts amounts);
  std::vector<Kind> LimitedKinds() const;

  void Add(Kind kind, int area);
  void Remove(Kind kind, int area);
  void RemoveFromLevel(Kind kind);

  int OnBoard(Kind kind) const;
  int InLevel(Kind kind) const;
  bool HasCountsIn(int area) const { return areaCounts.contains(area); }
  // True if the area holds a kind from `first` to `last`, in the order of the enumeration.
  bool IsAnyIn(int area, Kind first, Kind last) const;

  bool FitsBoard(Kind kind) const;
  bool FitsLevel(Kind kind) const;
  // Draws for each limited kind whether a spawner must make it now. Returns the first that was drawn and is within its
  // limits, or None.
  Kind DrawImmediate() const;

 private:
  using Counts = std::map<Kind, int>;

  OrderedMap<Kind, Match3BoardItemLimitAmounts> limits;
  Counts boardCounts;
  Counts levelCounts;
  std::map<int, Counts> areaCounts;
};

// Obstacles are counted under the base type of their family, so that all their layers share one count.
struct Match3LimitItemModel {
  KindLimits<DropItemType> drops;
  KindLimits<ObstacleItemType> obstacles;
};
