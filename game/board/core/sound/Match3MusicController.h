#pragma once

#include "game/board/core/level/BoardManager.h"

// The sounds of matches and of the shuffle.
class Match3MusicController final : public BoardManager<Match3MusicController> {
 public:
  // One step higher for each match that follows the last one closely.
  void PlayMatchSound();
  void PlayMergeSound();
  void PlayShuffleSound();

 private:
  int matchComboCounter = 0;
  double lastMatchTime = -1e9;
};
