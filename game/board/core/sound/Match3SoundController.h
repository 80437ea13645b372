#pragma once

#include "engine/objects/Component.h"

// The music of a level, and the jingle at its end.
class Match3SoundController final : public Component {
 public:
  // Hard levels have a theme of their own.
  void StartLevelMusic();
  void OnWinning();
  void OnLevelSuccess();
  void OnOutOfMoves();
  // Play goes on.
  void OnOutOfMovePurchase() { StartLevelMusic(); }
};
