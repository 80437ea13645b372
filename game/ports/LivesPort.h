#pragma once

#include "game/ports/Port.h"

// The player's lives.
class LivesPort : public Port<LivesPort> {
 public:
  static constexpr int kUsualMaxLives = 5;

  virtual int Lives() const { return kUsualMaxLives; }
  virtual void SpendLifeOnLevel(int /*level*/) {}
  // Higher while the player has a season pass.
  virtual int MaxLives() const { return kUsualMaxLives; }
};
