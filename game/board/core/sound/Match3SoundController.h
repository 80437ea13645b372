#pragma once

#include "engine/objects/Component.h"

// Plays the music of a level, and the jingle when the level is won.
class Match3SoundController final : public Component {
 public:
  // Hard levels have their own music. The other levels alternate between two pieces.
  void StartLevelMusic();
  void OnWinning();
  void OnLevelSuccess();
  void OnOutOfMoves();
  // The level goes on with more moves, so its music starts again.
  void OnOutOfMovePurchase() { StartLevelMusic(); }
};
