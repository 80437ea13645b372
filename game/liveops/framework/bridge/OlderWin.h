#pragma once

#include <optional>

#include "game/level/course/ShowTally.h"

// A win whose show was cut off in an earlier game, which counted it only at its end.
struct OlderWin {
  static std::optional<OlderWin> Take();

  // The contests and the hunt have it already.
  bool isCounted = false;
  int missionSweets = 0;
  ShowTally show;
};
