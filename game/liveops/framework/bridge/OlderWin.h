#pragma once

#include <optional>

#include "game/level/course/ShowTally.h"

// A win whose show was cut off in an earlier game, which counted it only at its end.
struct OlderWin {
  static constexpr int kStars = 1;
  static std::optional<OlderWin> Take();

  // The contests, the hunt and the fortune have it already.
  bool isCounted = false;
  int missionSweets = 0;
  ShowTally show;
};
