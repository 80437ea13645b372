/*
 * Keeps tallies of each kind for the board, the level and every area, and compares the first two
 * with the limits. Add raises all three, but Remove lowers only the board and the area. An item
 * therefore keeps using up its level limit until RemoveFromLevel is called too.
 */
#include "game/board/core/moves/Match3LimitItemModel.h"

#include <algorithm>

#include "engine/time/Random.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/core/services/DebugClass.h"

namespace {

constexpr int kPercent = 100;

template <class Kind>
int CountOf(const std::map<Kind, int>& counts, Kind kind) {
  const auto found = counts.find(kind);
  return found == counts.end() ? 0 : found->second;
}

template <class Kind>
void TakeOne(std::map<Kind, int>& counts, Kind kind) {
  // A kind without a row stays untouched, but a row may drop below zero: one Add and two removals
  // leave -1.
  if (const auto found = counts.find(kind); found != counts.end()) --found->second;
}

}  // namespace

template <class Kind>
void KindLimits<Kind>::AddLimit(Kind kind, Match3BoardItemLimitAmounts amounts) {
  if (limits.contains(kind)) return DebugClass::DebugErrorMessage("The level limits ", EnumName(kind), " twice");
  limits[kind] = amounts;
}

template <class Kind>
std::vector<Kind> KindLimits<Kind>::LimitedKinds() const {
  std::vector<Kind> kinds;
  for (const auto& [kind, amounts] : limits) kinds.push_back(kind);
  return kinds;
}

template <class Kind>
void KindLimits<Kind>::Add(Kind kind, int area) {
  ++boardCounts[kind];
  ++levelCounts[kind];
  ++areaCounts[area][kind];
}

template <class Kind>
void KindLimits<Kind>::Remove(Kind kind, int area) {
  TakeOne(boardCounts, kind);
  // Without this check, operator[] would create the area, and HasCountsIn would then report it as
  // counted.
  if (HasCountsIn(area)) TakeOne(areaCounts[area], kind);
}

template <class Kind>
void KindLimits<Kind>::RemoveFromLevel(Kind kind) {
  TakeOne(levelCounts, kind);
}

template <class Kind>
int KindLimits<Kind>::OnBoard(Kind kind) const {
  return CountOf(boardCounts, kind);
}

template <class Kind>
int KindLimits<Kind>::InLevel(Kind kind) const {
  return CountOf(levelCounts, kind);
}

template <class Kind>
bool KindLimits<Kind>::IsAnyIn(int area, Kind first, Kind last) const {
  if (!HasCountsIn(area)) return false;
  const Counts& counts = areaCounts.at(area);
  // Both ends are included, and rows at zero or below don't count. `first` must not come after
  // `last`, or the iterators form no valid range.
  return std::any_of(counts.lower_bound(first), counts.upper_bound(last), [](auto& row) { return row.second > 0; });
}

template <class Kind>
bool KindLimits<Kind>::FitsBoard(Kind kind) const {
  const Match3BoardItemLimitAmounts* const limit = limits.Find(kind);
  // With a limit of 3, a count of 2 leaves room for one more and a count of 3 doesn't.
  return !limit || OnBoard(kind) < limit->match3BoardItemLimit;
}

template <class Kind>
bool KindLimits<Kind>::FitsLevel(Kind kind) const {
  const Match3BoardItemLimitAmounts* const limit = limits.Find(kind);
  return !limit || limit->levelLimitItem < 0 || InLevel(kind) < limit->levelLimitItem;
}

template <class Kind>
Kind KindLimits<Kind>::DrawImmediate() const {
  for (const auto& [kind, limit] : limits) {
    if (Random::Range(1, kPercent) < limit.immediateProbabilityOfItem && FitsBoard(kind) && FitsLevel(kind))
      return kind;
  }
  return Kind::None;
}

// The method bodies are in this file, so another kind needs its own line here to link.
template class KindLimits<DropItemType>;
template class KindLimits<ObstacleItemType>;
