#include "game/level/course/ShowTally.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/ports/BoardEventsPort.h"
#include "game/ports/LevelEventsPort.h"

void ShowTally::Kind::Describe(Description<Kind>& type) {
  type.Field("kind", &Kind::kind).Field("cleared", &Kind::cleared).Field("fired", &Kind::fired);
}

void ShowTally::Describe(Description<ShowTally>& type) {
  type.Field("kinds", &ShowTally::kinds).Field("movesLeft", &ShowTally::movesLeft);
}

ShowTally::Kind& ShowTally::Of(DropItemType kind) {
  const auto found = std::ranges::find(kinds, kind, &Kind::kind);
  return found == kinds.end() ? kinds.emplace_back(kind) : *found;
}

int ShowTally::ClearedOf(DropItemType kind) const {
  const auto found = std::ranges::find(kinds, kind, &Kind::kind);
  return found == kinds.end() ? 0 : found->cleared;
}

void ShowTally::Strike(DropItemType kind, int Kind::* count) {
  int& left = Of(kind).*count;
  left = std::max(left - 1, 0);
}

void ShowTally::Tell() const {
  BoardEventsPort& board = BoardEventsPort::Get();
  for (const Kind& entry : kinds) {
    for (int i = 0; i < entry.fired; ++i) board.SingleBoosterUseCall(entry.kind);
    for (int i = 0; i < entry.cleared; ++i) board.DropDestroyedCallbacks(entry.kind);
  }
  LevelEventsPort::Get().IncreaseDailyHuntMovesAddOn(movesLeft);
}
