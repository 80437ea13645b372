/*
 * Keeps counts per kind in a list that grows on first use, so a reference from Of holds only until
 * another kind is added.
 */
#include "game/level/course/ShowTally.h"

#include <algorithm>

ShowTally::Kind& ShowTally::Of(DropItemType kind) {
  const auto found = std::ranges::find(kinds, kind, &Kind::kind);
  return found == kinds.end() ? kinds.emplace_back(kind) : *found;
}

bool ShowTally::Strike(DropItemType kind, int Kind::* count) {
  int& left = Of(kind).*count;
  if (left == 0) return false;
  --left;
  return true;
}
