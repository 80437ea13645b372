#pragma once

#include "engine/objects/Component.h"

// The music and the jingle around the end of a level.
class Match3SoundController final : public Component {
 public:
  void OnWinning();
  void OnLevelSuccess();
  void OnOutOfMoves();
  // Play goes on.
  void OnOutOfMovePurchase();
};
