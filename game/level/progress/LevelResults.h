#pragma once

#include <string>

#include "engine/objects/Enum.h"

// How a play of a level ended. The numbers are stored.
NAMED_ENUM(LevelResultType, None = -1, Lose = 0, Win = 1, Quit = 2, Undefined = 3);

// How well the player did in the latest level. The story's characters comment on it, so SpeechBubbleType has the same
// numbers.
NAMED_ENUM(Match3LevelResultType, None = 0, Win = 1, EasyWin = 2, LastMoveWin = 3, Lose = -1, LosesInRow = -2,
           Quit = 10, TipLevel = 20);

struct KovrinMatch3ResultData;

struct match3LevelResultData {
  static match3LevelResultData From(const KovrinMatch3ResultData& saved);
  KovrinMatch3ResultData toFluxData() const;
  std::string ToString() const;

  LevelResultType LevelResult = LevelResultType::None;
  int MovesRemaining = 0;
  int TotalLevelMoves = 0;
  int resultLevel = 0;
};
