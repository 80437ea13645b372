#pragma once

#include <vector>

enum class DropItemType;

// What the show of a won level brings the live events.
struct ShowTally {
  struct Kind {
    DropItemType kind{};
    int cleared = 0;
    int fired = 0;
  };

  Kind& Of(DropItemType kind);
  // One that it has shown: false when that is more than was foreseen.
  bool Strike(DropItemType kind, int Kind::* count);

  std::vector<Kind> kinds;
  // The sum over its rounds.
  int movesLeft = 0;
};
